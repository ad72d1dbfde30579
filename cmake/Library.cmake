# A library of all sources below its folder, except programs (main.cpp). New files are picked up by the next build.
function(add_house_library name)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS *.cpp *.h)
  list(FILTER sources EXCLUDE REGEX "/Hotfix/Proto/.*\\.cpp$|/main\\.cpp$")
  add_library(${name} STATIC ${sources})
  house_target(${name})
endfunction()

# Warnings, include root and the precompiled standard headers of everything that is ours.
function(house_target name)
  target_include_directories(${name} PUBLIC ${PROJECT_SOURCE_DIR})
  target_compile_options(${name} PRIVATE -Wall -Wextra -Wno-missing-field-initializers -Werror)
  get_target_property(type ${name} TYPE)
  if(SANITIZE AND type STREQUAL EXECUTABLE)
    target_sources(${name} PRIVATE ${PROJECT_SOURCE_DIR}/cmake/Leaks.cpp)
  endif()
  target_precompile_headers(${name} PRIVATE
    <algorithm> <array> <charconv> <chrono> <cmath> <coroutine> <cstdint> <cstring> <deque> <exception>
    <filesystem> <functional> <future> <map> <memory> <optional> <set> <span> <stdexcept> <string>
    <string_view> <typeindex> <unordered_map> <utility> <variant> <vector>)
endfunction()

# For targets that use the wire messages: their headers cost more than the rest of most files.
function(precompile_messages name)
  target_precompile_headers(${name} PRIVATE
    <google/protobuf/extension_set.h> <google/protobuf/generated_message_reflection.h>
    <google/protobuf/map_field_inl.h> <google/protobuf/repeated_field.h> <google/protobuf/unknown_field_set.h>)
endfunction()
