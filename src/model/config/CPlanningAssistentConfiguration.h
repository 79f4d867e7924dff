#pragma once

#include "model/config/CGlobalPlanningAssistentConfiguration.h"

namespace Zadeve {

// Gives a planning assistant access to the configuration that all assistants share. It is a child of its assistant.
class CPlanningAssistentConfiguration : public QObject
{
    Q_OBJECT
    Q_PROPERTY(Zadeve::CGlobalPlanningAssistentConfiguration* globalConfiguration READ GetGlobalConfiguration CONSTANT)
public:
    explicit CPlanningAssistentConfiguration(QObject* parent = nullptr) : QObject(parent) {}

    CGlobalPlanningAssistentConfiguration* GetGlobalConfiguration() const;
};

} // namespace Zadeve
