#pragma once

#include <vector>

// A name for the file, and what is done in the main window to get there, one step a line.
struct Scene
{
    const char* name;
    const char* script;
};

const std::vector<Scene>& AllScenes();
