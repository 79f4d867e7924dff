# zn_library(NAME [FOLDERS dir…] [EXCLUDE regex…] [SHARED] LINKS lib…)
#   A library of every source below the calling folder, or below FOLDERS.
#   Includes are written from src/: "base/text/Guid.h".
function(zn_library name)
  cmake_parse_arguments(arg "SHARED" "" "FOLDERS;EXCLUDE;LINKS" ${ARGN})
  if(NOT arg_FOLDERS)
    set(arg_FOLDERS .)
  endif()
  zn_sources(sources ${arg_FOLDERS} EXCLUDE ${arg_EXCLUDE})
  if(arg_SHARED)
    add_library(${name} SHARED ${sources})
  else()
    add_library(${name} STATIC ${sources})
  endif()
  zn_follow_sources(${name})
  target_include_directories(${name} PUBLIC ${PROJECT_SOURCE_DIR}/src)
  target_link_libraries(${name} PUBLIC ${arg_LINKS})
endfunction()

# zn_sources(OUT dir… [EXCLUDE regex…])
#   The sources and headers below the given folders, as absolute paths. A folder that has
#   none is an error.
function(zn_sources out)
  cmake_parse_arguments(arg "" "" "EXCLUDE" ${ARGN})
  set(found)
  foreach(folder IN LISTS arg_UNPARSED_ARGUMENTS)
    get_filename_component(folder ${folder} ABSOLUTE)
    file(GLOB_RECURSE more CONFIGURE_DEPENDS ${folder}/*.cpp ${folder}/*.h)
    if(NOT more)
      message(FATAL_ERROR "There are no sources in ${folder}")
    endif()
    list(APPEND found ${more})
  endforeach()
  foreach(pattern IN LISTS arg_EXCLUDE)
    list(FILTER found EXCLUDE REGEX ${pattern})
  endforeach()
  set(${out} ${found} PARENT_SCOPE)
endfunction()

# CMake 3.25 runs moc again when a file that it read before changes, not when one is
# added. So it reads a header that lists them all.
function(zn_follow_sources name)
  set(list ${CMAKE_CURRENT_BINARY_DIR}/${name}_sources.h)
  get_target_property(sources ${name} SOURCES)
  list(JOIN sources "\n// " lines)
  file(CONFIGURE OUTPUT ${list} CONTENT "// ${lines}\n" @ONLY)
  target_sources(${name} PRIVATE ${list})
endfunction()

# zn_tests(NAME [APPLICATION QCoreApplication|QGuiApplication|QApplication] [EXCLUDE regex…] LINKS lib…)
#   One program of every *Test.cpp below the calling folder; CTest runs each file's
#   class as a test of its own. See tests/support/TestMain.h.
function(zn_tests name)
  cmake_parse_arguments(arg "" "APPLICATION" "EXCLUDE;LINKS" ${ARGN})
  if(NOT arg_APPLICATION)
    set(arg_APPLICATION QCoreApplication)
  endif()
  zn_sources(sources . EXCLUDE ${arg_EXCLUDE})
  add_executable(${name} ${sources} ${PROJECT_SOURCE_DIR}/tests/support/TestMain.cpp)
  zn_follow_sources(${name})
  target_include_directories(${name} PRIVATE ${PROJECT_SOURCE_DIR}/tests)
  target_compile_definitions(${name} PRIVATE
    ZN_TEST_APPLICATION=${arg_APPLICATION}
    ZN_TEST_DATA="${CMAKE_CURRENT_SOURCE_DIR}/data")
  target_link_libraries(${name} PRIVATE ${arg_LINKS} Qt5::Test)
  if(NOT arg_APPLICATION STREQUAL QCoreApplication)
    target_link_libraries(${name} PRIVATE Qt5::Widgets)
  endif()

  # Qt Test ends a test that hangs a little before CTest would, because it shows where that test hangs. Its time, in
  # milliseconds, is meant for one function, but on a busy computer several count as one.
  set(environment
    QTEST_FUNCTION_TIMEOUT=1100000
    QT_QPA_PLATFORM=offscreen
    QT_QUICK_BACKEND=software
    LC_ALL=C.UTF-8
    "LSAN_OPTIONS=suppressions=\"${PROJECT_SOURCE_DIR}/tests/support/leaks.txt\":print_suppressions=0")
  foreach(source IN LISTS sources)
    get_filename_component(class ${source} NAME_WE)
    if(class MATCHES "Test$")
      add_test(NAME ${name}.${class} COMMAND ${name} ${class})
      set_tests_properties(${name}.${class} PROPERTIES
        TIMEOUT 1200
        RESOURCE_GROUPS cores:1
        ENVIRONMENT "${environment}")
    endif()
  endforeach()
endfunction()

# zn_limit_tests_to_cores()
#   A preset can only name a fixed number of jobs. So the presets set no real limit, and each
#   test takes one of this machine's cores as a resource.
function(zn_limit_tests_to_cores)
  include(ProcessorCount)
  ProcessorCount(cores)
  if(cores EQUAL 0)
    set(cores 1)
  endif()
  set(file ${CMAKE_BINARY_DIR}/cores.json)
  file(CONFIGURE OUTPUT ${file} @ONLY CONTENT
    [[{"version": {"major": 1, "minor": 0}, "local": [{"cores": [{"id": "0", "slots": @cores@}]}]}]])
  set(CTEST_RESOURCE_SPEC_FILE ${file} PARENT_SCOPE)
endfunction()

# zn_precompile(NAME…): for targets whose own headers change often and reach many files.
function(zn_precompile)
  if(NOT ZN_PRECOMPILE)
    return()
  endif()
  foreach(name IN LISTS ARGN)
    target_precompile_headers(${name} PRIVATE
      <QApplication> <QDateTime> <QDialog> <QHash> <QMap> <QMutex> <QPainter> <QPointer> <QPrinter>
      <QVariant> <algorithm> <functional> <map> <memory> <optional> <vector>)
  endforeach()
endfunction()
