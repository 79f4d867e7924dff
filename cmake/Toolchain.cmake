# Language, warnings, sanitizers and the helpers that make builds quick.

set(CMAKE_CXX_STANDARD 17)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_AUTOMOC ON)
set(CMAKE_AUTORCC ON)
set(CMAKE_POSITION_INDEPENDENT_CODE ON)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)
set(CMAKE_LIBRARY_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)

find_program(ZN_CCACHE ccache)
if(ZN_CCACHE)
  # Paths relative to the checkout let several checkouts share one cache.
  set(ZN_CCACHE_COMMAND
    ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 ${ZN_CCACHE})
  set(CMAKE_C_COMPILER_LAUNCHER ${ZN_CCACHE_COMMAND})
  set(CMAKE_CXX_COMPILER_LAUNCHER ${ZN_CCACHE_COMMAND})
endif()

find_program(ZN_MOLD mold)
if(ZN_MOLD)
  add_link_options(-fuse-ld=mold)
endif()

add_compile_definitions(
  QT_NO_CAST_TO_ASCII
  QT_NO_FOREACH
  QT_NO_KEYWORDS
  QT_DEPRECATED_WARNINGS)

# QString's units (ushort) and ZnChar (char16_t) share memory without copies.
add_compile_options(-fno-strict-aliasing)

add_compile_options(
  -Wall -Wextra -Wnon-virtual-dtor -Woverloaded-virtual -Wshadow=local
  $<$<COMPILE_LANGUAGE:CXX>:-Wsuggest-override>)
if(ZN_WARNINGS_ARE_ERRORS)
  add_compile_options(-Werror)
endif()

# The release is hardened as Debian hardens its packages.
include(CheckPIESupported)
check_pie_supported()
add_compile_options(
  "$<$<CONFIG:Release>:-D_FORTIFY_SOURCE=2;-fstack-protector-strong;-Wformat;-Werror=format-security>")
add_link_options("$<$<CONFIG:Release>:LINKER:-z,relro,-z,now>")

if(ZN_SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined
    -fno-sanitize=vptr -fno-omit-frame-pointer -O1 -g1)
  add_link_options(-fsanitize=address,undefined)
endif()
