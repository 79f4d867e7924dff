#pragma once

// The buttons of a message. A message shows the buttons whose bits are set, and its answer is one of these values.
// The screens get them by name from CMessageBox.
namespace MessageButton {
constexpr int Ok = 0x400;
constexpr int Yes = 0x4000;
constexpr int No = 0x10000;
constexpr int Cancel = 0x400000;
} // namespace MessageButton
