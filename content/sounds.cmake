# Makes sounds of the recipes in resources/Audio and in the bundles.

file(GLOB tool CONFIGURE_DEPENDS ${CMAKE_CURRENT_LIST_DIR}/tools/sound/*.cpp)
add_executable(make_sound ${tool})
pkg_check_modules(VORBIS_ENCODER REQUIRED IMPORTED_TARGET vorbisenc vorbis ogg)
target_link_libraries(make_sound PRIVATE PkgConfig::VORBIS_ENCODER)
# It counts samples by the million, in every kind of build.
target_compile_options(make_sound PRIVATE -O2 -fno-sanitize=all)

set(instruments ${CMAKE_CURRENT_LIST_DIR}/resources/Audio/instruments.sound)
file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/sounds)

# Sets `result` to a list of "prefix + name.wav=file", one for each recipe directly in the folder. Music, which is
# what goes round, is packed as .ogg.
function(make_sounds result folder prefix)
    set(sounds "")
    file(GLOB recipes CONFIGURE_DEPENDS ${folder}/*.sound)
    list(REMOVE_ITEM recipes ${instruments})
    foreach(recipe ${recipes})
        get_filename_component(name ${recipe} NAME_WE)
        file(STRINGS ${recipe} loop REGEX "^loop ")
        if(loop)
            set(name ${name}.ogg)
        else()
            set(name ${name}.wav)
        endif()
        set(sound ${CMAKE_BINARY_DIR}/sounds/${name})
        add_custom_command(OUTPUT ${sound}
            COMMAND make_sound ${sound} ${instruments} ${recipe}
            DEPENDS make_sound ${instruments} ${recipe}
            COMMENT "Playing ${name}" VERBATIM)
        list(APPEND sounds "${prefix}${name}=${sound}")
    endforeach()
    set(${result} ${sounds} PARENT_SCOPE)
endfunction()
