# Makes the sound of each recipe in resources/Audio and adds it to generated_resources.

file(GLOB tool CONFIGURE_DEPENDS ${CMAKE_CURRENT_LIST_DIR}/tools/sound/*.cpp)
add_executable(make_sound ${tool})
# It counts samples by the million, in every kind of build.
target_compile_options(make_sound PRIVATE -O2 -fno-sanitize=all)

set(instruments ${CMAKE_CURRENT_LIST_DIR}/resources/Audio/instruments.sound)
file(GLOB recipes CONFIGURE_DEPENDS ${CMAKE_CURRENT_LIST_DIR}/resources/Audio/*.sound)
list(REMOVE_ITEM recipes ${instruments})
file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/sounds)
foreach(recipe ${recipes})
    get_filename_component(name ${recipe} NAME_WE)
    set(sound ${CMAKE_BINARY_DIR}/sounds/${name}.wav)
    add_custom_command(OUTPUT ${sound}
        COMMAND make_sound ${sound} ${instruments} ${recipe}
        DEPENDS make_sound ${instruments} ${recipe}
        COMMENT "Playing ${name}" VERBATIM)
    list(APPEND generated_resources "Audio/${name}.wav=${sound}")
endforeach()
