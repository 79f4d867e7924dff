#pragma once

#include <vector>

class RunningPlanner;

struct Scene
{
    enum class Start {
        // The teacher's agenda, on the day of a lesson with infos. Scripts know that lesson as `lesson`.
        Lesson,
        // The same as Lesson, but signed in as the student or as the parents.
        Student,
        Parents,
        // Nobody is signed in.
        Window
    };

    // The name of the picture's file.
    const char* name;
    // The JavaScript that leads to the scene, run in the main window one line at a time.
    const char* script;
    Start start = Start::Lesson;

    // Both return false when the planner doesn't reach the scene.
    bool StartPlanner(RunningPlanner& planner, const char* language = "nl") const;
    bool Play(RunningPlanner& planner) const;
};

const std::vector<Scene>& AllScenes();
