#pragma once

#include <QByteArray>

// A PNG picture that stands for a student's photo: always the same face for the same id.
QByteArray DrawPortrait(int student);
