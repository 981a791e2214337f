# Ends the build when a settings file of the app is no JSON or lacks something that the app reads in it:
#   cmake -DREADER=artc -DENVIRONMENT=env-config.json -DKEYS=keys.json -P CheckSettings.cmake
cmake_minimum_required(VERSION 3.22)

# What is read tells the source: it calls `reader("name")` for each member. Further arguments lead to
# the object that holds them.
function(check file source reader)
  # CMake would let comments and a comma too many pass, the app does not.
  execute_process(COMMAND ${READER} json ${file} COMMAND_ERROR_IS_FATAL ANY)
  file(READ ${file} settings)
  file(READ ${CMAKE_CURRENT_LIST_DIR}/../src/shell/${source} code)
  string(REGEX MATCHALL " ${reader}\\(\"[A-Za-z_]+" calls "${code}")
  if(NOT calls)
    message(FATAL_ERROR "${source} no longer reads its settings by ${reader}()")
  endif()
  foreach(call ${calls})
    string(REGEX REPLACE ".*\"" "" name ${call})
    string(JSON type ERROR_VARIABLE problem TYPE "${settings}" ${ARGN} ${name})
    if(problem)
      message(FATAL_ERROR "${file}: ${problem}")
    elseif(NOT type STREQUAL STRING)
      message(FATAL_ERROR "${file}: \"${name}\" is no text")
    endif()
  endforeach()
endfunction()

check(${ENVIRONMENT} core/model/config/EnvProxy.h text env ipad-production)
check(${KEYS} constant/AppConfig.cpp key)
