# Settings shared by every target, and the two functions that folders are declared with.

add_library(kidora_options INTERFACE)
target_compile_options(kidora_options INTERFACE
  -Wall -Wextra -Wpedantic -Wshadow=local -Wnon-virtual-dtor -Woverloaded-virtual -Werror)
target_compile_definitions(kidora_options INTERFACE
  QT_NO_KEYWORDS QT_NO_CAST_TO_ASCII QT_NO_FOREACH)
target_include_directories(kidora_options INTERFACE
  ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR}/tests)
if(KIDORA_SANITIZE)
  target_compile_options(kidora_options INTERFACE
    -fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
  target_link_options(kidora_options INTERFACE -fsanitize=address,undefined)
endif()
find_program(MOLD mold)
if(MOLD)
  target_link_options(kidora_options INTERFACE -fuse-ld=mold)
endif()
find_program(CCACHE ccache)
if(CCACHE)
  # Without this ccache gives up on every source that uses the precompiled header.
  set(CMAKE_CXX_COMPILER_LAUNCHER
    env CCACHE_SLOPPINESS=pch_defines,time_macros ${CCACHE})
endif()

# Headers that nearly every source reads, compiled once for all targets.
file(WRITE ${CMAKE_BINARY_DIR}/pch/pch.cpp "")
add_library(kidora_pch STATIC ${CMAKE_BINARY_DIR}/pch/pch.cpp)
target_link_libraries(kidora_pch PRIVATE kidora_options Qt6::Core Qt6::Gui)
target_precompile_headers(kidora_pch PRIVATE
  <QByteArray> <QDateTime> <QHash> <QImage> <QList> <QRectF> <QString>
  <algorithm> <cmath> <functional> <map> <memory> <optional> <string> <utility> <vector>)

# kidora_library(NAME [MOC] [SOURCES files…] [DEPENDS targets…])
# One static library of all sources in the calling folder, or of those that are named. It links only
# the folders that it names, so an include that points up a storey does not link. MOC: the folder has
# Q_GADGET records.
function(kidora_library name)
  cmake_parse_arguments(ARG "MOC" "" "SOURCES;DEPENDS" ${ARGN})
  file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/*.cpp ${CMAKE_CURRENT_SOURCE_DIR}/*.h)
  if(ARG_SOURCES)
    set(sources ${ARG_SOURCES})
  endif()
  add_library(${name} STATIC ${sources})
  set_target_properties(${name} PROPERTIES LINKER_LANGUAGE CXX AUTOMOC ${ARG_MOC})
  target_link_libraries(${name} PUBLIC kidora_options Qt6::Core Qt6::Gui ${ARG_DEPENDS})
  target_precompile_headers(${name} REUSE_FROM kidora_pch)
endfunction()

# kidora_test(NAME [MOC] [DEPENDS targets…])
# One test program of all sources in the calling folder.
function(kidora_test name)
  cmake_parse_arguments(ARG "MOC" "" "DEPENDS" ${ARGN})
  file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/*.cpp)
  add_executable(${name} ${sources})
  set_target_properties(${name} PROPERTIES AUTOMOC ${ARG_MOC})
  target_link_libraries(${name} PRIVATE kidora_testing ${ARG_DEPENDS})
  target_compile_definitions(${name} PRIVATE
    FIXTURES="${CMAKE_CURRENT_SOURCE_DIR}/fixtures" APP_FILES="${KIDORA_APP_DIR}")
  target_precompile_headers(${name} REUSE_FROM kidora_pch)
  add_test(NAME ${name} COMMAND ${name})
  set_tests_properties(${name} PROPERTIES TIMEOUT 300 ENVIRONMENT
    "LSAN_OPTIONS=suppressions=${CMAKE_SOURCE_DIR}/tests/leaks.supp:print_suppressions=0")
endfunction()

# Adds every folder below the calling one that has a CMakeLists.txt.
function(kidora_add_folders)
  file(GLOB lists CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/*/CMakeLists.txt)
  foreach(list ${lists})
    get_filename_component(folder ${list} DIRECTORY)
    add_subdirectory(${folder})
  endforeach()
endfunction()

# Where the files that the app ships with are put together: app/ as it stands, and what art/ renders.
set(KIDORA_APP_DIR ${CMAKE_BINARY_DIR}/app)
# Rendered files that are compiled into the program.
set(KIDORA_BUILTIN_DIR ${CMAKE_BINARY_DIR}/builtin)
