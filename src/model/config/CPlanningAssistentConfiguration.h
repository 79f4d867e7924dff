#pragma once

#include "model/config/CGlobalPlanningAssistentConfiguration.h"

namespace Zadeve {

// Gives one planning assistant the configuration that all share. A child of it.
class CPlanningAssistentConfiguration : public QObject
{
    Q_OBJECT
    Q_PROPERTY(Zadeve::CGlobalPlanningAssistentConfiguration* globalConfiguration READ GetGlobalConfiguration CONSTANT)
public:
    explicit CPlanningAssistentConfiguration(QObject* parent = nullptr) : QObject(parent) {}

    CGlobalPlanningAssistentConfiguration* GetGlobalConfiguration() const;
};

} // namespace Zadeve
