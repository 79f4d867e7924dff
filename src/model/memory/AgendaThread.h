#pragma once

namespace Zadeve {

// For asserts: true when the calling thread may use the agenda's objects. The GUI thread always may; another thread
// only while the user data are not ready, because no screen looks at them then.
bool MayUseAgenda();

} // namespace Zadeve
