# Settings shared by every target, and the two functions that folders are declared with.

add_library(kidora_options INTERFACE)
target_compile_options(kidora_options INTERFACE
  -Wall -Wextra -Wpedantic $<$<CXX_COMPILER_ID:GNU>:-Wshadow=local> -Wnon-virtual-dtor -Woverloaded-virtual -Werror)
target_compile_definitions(kidora_options INTERFACE
  QT_NO_KEYWORDS QT_NO_CAST_TO_ASCII QT_NO_FOREACH)
target_include_directories(kidora_options INTERFACE
  ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR}/tests)
# Clang 19 would blame us for what the standard library's own stable_sort calls.
add_compile_options($<$<CXX_COMPILER_ID:Clang>:-Wno-deprecated-declarations>)
if(KIDORA_SANITIZE)
  target_compile_options(kidora_options INTERFACE
    -fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
  target_link_options(kidora_options INTERFACE -fsanitize=address,undefined)
  target_compile_definitions(kidora_options INTERFACE KIDORA_SANITIZE)
  if(CMAKE_CXX_COMPILER_ID STREQUAL Clang)
    # Checks by calls make the code a third as large. Shared libraries need a shared runtime.
    target_compile_options(kidora_options INTERFACE -fsanitize-address-outline-instrumentation)
    execute_process(COMMAND ${CMAKE_CXX_COMPILER} -print-file-name=libclang_rt.asan-${CMAKE_SYSTEM_PROCESSOR}.so
      OUTPUT_VARIABLE runtime OUTPUT_STRIP_TRAILING_WHITESPACE)
    get_filename_component(runtime ${runtime} DIRECTORY)
    target_link_options(kidora_options INTERFACE -shared-libsan LINKER:-rpath,${runtime})
  endif()
endif()

# With BUILD_SHARED_LIBS, as the tests are built, a changed source links its own folder and no more.
set(CMAKE_POSITION_INDEPENDENT_CODE ON)
set(CMAKE_LINK_DEPENDS_NO_SHARED ON)
set(CMAKE_VISIBILITY_INLINES_HIDDEN ON)
set(CMAKE_CXX_COMPILE_OPTIONS_PIE ${CMAKE_CXX_COMPILE_OPTIONS_PIC})
add_link_options(LINKER:-z,defs)
find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()
find_program(CCACHE ccache)
if(CCACHE)
  # Without this ccache gives up on every source that uses a precompiled header.
  set(CMAKE_CXX_COMPILER_LAUNCHER
    env CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_DEPEND=1 ${CCACHE})
  add_compile_options("$<$<CXX_COMPILER_ID:Clang>:SHELL:-Xclang -fno-pch-timestamp>")
endif()

# Reading headers is most of what compiling a source costs, so the common ones are compiled once: for
# the runtime those of Qt, for what stands on it also the runtime's, for tests also GoogleTest's.
function(kidora_precompile name)
  file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/pch/${name}.cpp CONTENT "")
  add_library(${name} OBJECT ${CMAKE_BINARY_DIR}/pch/${name}.cpp)
  target_link_libraries(${name} PRIVATE kidora_options Qt6::Core Qt6::Gui)
  target_precompile_headers(${name} PRIVATE ${CMAKE_SOURCE_DIR}/cmake/precompiled/${ARGV1})
endfunction()
kidora_precompile(kidora_qt_pch Qt.h)
kidora_precompile(kidora_pch Runtime.h)
kidora_precompile(kidora_test_pch Tests.h)
target_link_libraries(kidora_test_pch PRIVATE GTest::gmock)

function(kidora_use_precompiled name)
  file(RELATIVE_PATH folder ${CMAKE_SOURCE_DIR} ${CMAKE_CURRENT_SOURCE_DIR})
  if(folder MATCHES "^src/runtime/")
    target_precompile_headers(${name} REUSE_FROM kidora_qt_pch)
  elseif(folder MATCHES "^tests/")
    target_precompile_headers(${name} REUSE_FROM kidora_test_pch)
    target_link_libraries(${name} PRIVATE GTest::gmock)
  else()
    target_precompile_headers(${name} REUSE_FROM kidora_pch)
  endif()
endfunction()

# kidora_library(NAME [MOC] [SOURCES files…] [DEPENDS targets…])
# One library of all sources in the calling folder, or of those that are named. It links only the
# folders that it names, so an include that points up a storey does not link. MOC: the folder has
# Q_GADGET records.
function(kidora_library name)
  cmake_parse_arguments(ARG "MOC" "" "SOURCES;DEPENDS" ${ARGN})
  file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/*.cpp ${CMAKE_CURRENT_SOURCE_DIR}/*.h)
  if(ARG_SOURCES)
    set(sources ${ARG_SOURCES})
  endif()
  set(kind)
  if(CMAKE_CURRENT_SOURCE_DIR MATCHES "^${CMAKE_SOURCE_DIR}/tests/")
    # GoogleTest is a static library, and must be in a program only once.
    set(kind STATIC)
  endif()
  add_library(${name} ${kind} ${sources})
  set_target_properties(${name} PROPERTIES LINKER_LANGUAGE CXX AUTOMOC ${ARG_MOC} DEFINE_SYMBOL "")
  target_link_libraries(${name} PUBLIC kidora_options Qt6::Core Qt6::Gui ${ARG_DEPENDS})
  kidora_use_precompiled(${name})
endfunction()

# kidora_test(NAME [MOC] [SHARES count] [DEPENDS targets…])
# One test program of all sources in the calling folder. A long one runs in so many shares at once.
function(kidora_test name)
  cmake_parse_arguments(ARG "MOC" "SHARES" "DEPENDS" ${ARGN})
  file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/*.cpp)
  add_executable(${name} ${sources})
  set_target_properties(${name} PROPERTIES AUTOMOC ${ARG_MOC})
  target_link_libraries(${name} PRIVATE kidora_testing ${ARG_DEPENDS})
  target_compile_definitions(${name} PRIVATE
    FIXTURES="${CMAKE_CURRENT_SOURCE_DIR}/fixtures" APP_FILES="${KIDORA_APP_DIR}")
  kidora_use_precompiled(${name})
  set(leaks "LSAN_OPTIONS=suppressions=${CMAKE_SOURCE_DIR}/tests/leaks.supp:print_suppressions=0")
  if(NOT ARG_SHARES)
    add_test(NAME ${name} COMMAND ${name})
    set_tests_properties(${name} PROPERTIES TIMEOUT 1800 ENVIRONMENT "${leaks}")
    return()
  endif()
  math(EXPR last "${ARG_SHARES} - 1")
  foreach(share RANGE ${last})
    add_test(NAME ${name}_${share} COMMAND ${name})
    set_tests_properties(${name}_${share} PROPERTIES TIMEOUT 1800 ENVIRONMENT
      "${leaks};GTEST_TOTAL_SHARDS=${ARG_SHARES};GTEST_SHARD_INDEX=${share}")
  endforeach()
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
