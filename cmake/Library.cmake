# Adds a static library of all sources below the current folder, except main.cpp. The next build finds new files.
function(add_project_library name)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS *.cpp *.h)
  list(FILTER sources EXCLUDE REGEX "/Hotfix/Proto/.*\\.cpp$|/main\\.cpp$")
  add_library(${name} STATIC ${sources})
  configure_target(${name})
endfunction()

# Sets warnings, the include path and precompiled standard headers for one of our targets.
function(configure_target name)
  target_include_directories(${name} PUBLIC ${PROJECT_SOURCE_DIR})
  # A newer library or compiler may deprecate what we use: that must not stop the build.
  target_compile_options(${name} PRIVATE -Wall -Wextra -Wconversion -Wno-sign-conversion
    -Wno-missing-field-initializers -Werror -Wno-error=deprecated-declarations)
  get_target_property(type ${name} TYPE)
  if(SANITIZE AND type STREQUAL EXECUTABLE)
    target_sources(${name} PRIVATE ${PROJECT_SOURCE_DIR}/cmake/Leaks.cpp)
  endif()
  target_precompile_headers(${name} PRIVATE
    <algorithm> <array> <charconv> <chrono> <cmath> <coroutine> <cstdint> <cstring> <deque> <exception>
    <filesystem> <functional> <future> <map> <memory> <optional> <set> <span> <stdexcept> <string>
    <string_view> <typeindex> <unordered_map> <utility> <variant> <vector>)
endfunction()

# Precompiles the protocol-buffers headers, which take longer to compile than the rest of most files.
function(precompile_messages name)
  target_precompile_headers(${name} PRIVATE
    <google/protobuf/descriptor.pb.h> <google/protobuf/extension_set.h>
    <google/protobuf/generated_message_reflection.h> <google/protobuf/map_field_inl.h>
    <google/protobuf/repeated_field.h> <google/protobuf/unknown_field_set.h>)
endfunction()

# Precompiles the base headers of windows, which are a quarter of a window's compile time.
function(precompile_windows name)
  target_precompile_headers(${name} PRIVATE
    <Hotfix/UI/AUIBaseComponent.h> <Hotfix/Core/SceneSingleton.h> <Model/Config/Columns.h>)
endfunction()

# Generates a function that calls PREFIX<name>SUFFIX(argument) for each of NAMES, so that no list has to be
# maintained by hand. The names in ORDER are called first, in that order.
#   call_all(Hotfix "Hotfix/Core/Register.h" Hotfix "RegisterLogic(Framework::Registry& registry)"
#     PREFIX Register NAMES Bag Shop ORDER Shop)
function(call_all target header namespace function)
  cmake_parse_arguments(ALL "" "PREFIX;SUFFIX" "NAMES;ORDER" ${ARGN})
  list(SORT ALL_NAMES)
  foreach(name ${ALL_ORDER})
    if(NOT name IN_LIST ALL_NAMES)
      message(FATAL_ERROR "${target}: there is no ${ALL_PREFIX}${name}${ALL_SUFFIX} any more, which its order names")
    endif()
  endforeach()
  list(REMOVE_ITEM ALL_NAMES ${ALL_ORDER})
  string(REGEX REPLACE "^[^(]*[(]|[)]$" "" parameter "${function}")
  string(REGEX REPLACE ".* " "" argument "${parameter}")
  set(declarations "")
  set(calls "")
  foreach(name ${ALL_ORDER} ${ALL_NAMES})
    string(APPEND declarations "void ${ALL_PREFIX}${name}${ALL_SUFFIX}(${parameter});\n")
    string(APPEND calls "    ${ALL_PREFIX}${name}${ALL_SUFFIX}(${argument});\n")
  endforeach()
  set(file ${CMAKE_CURRENT_BINARY_DIR}/CallAll.cpp)
  file(CONFIGURE OUTPUT ${file} @ONLY CONTENT
"#include \"${header}\"\n\nnamespace ${namespace} {\n\n${declarations}\nvoid ${function} {\n${calls}}\n\n}  // namespace ${namespace}\n")
  target_sources(${target} PRIVATE ${file})
endfunction()
