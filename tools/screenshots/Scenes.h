#pragma once

#include <vector>

class RunningPlanner;

struct Scene
{
    enum class Start {
        // The teacher's agenda, on the day of a lesson with infos, which is `lesson`.
        Lesson,
        // The same day of the other accounts.
        Student,
        Parents,
        // Nobody is signed in.
        Window
    };

    // Of the picture.
    const char* name;
    // What is done in the main window to get there, one step a line.
    const char* script;
    Start start = Start::Lesson;

    // Both are false when the planner doesn't get there.
    bool StartPlanner(RunningPlanner& planner, const char* language = "nl") const;
    bool Play(RunningPlanner& planner) const;
};

const std::vector<Scene>& AllScenes();
