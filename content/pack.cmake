# Packs everything in this folder into the installed package, match3.apk beside the program:
#     config/**              -> assets/config/
#     resources/**           -> assets/resources/      built-in resources, by path without suffix
#     bundles/<bundle>/**    -> assets/Assets/<bundle> one zip each, and beside them the table of what lies in which

# Files made at build time, each as "path below resources/=file". What makes one is an add_custom_command of the
# same directory with the file as its OUTPUT.
set(generated_resources "")

# Fonts of the system's packages that are copied into resources/Fonts.
set(fonts
    opentype/cherrybomb/CherryBomb-Regular.otf # fonts-cherrybomb
    truetype/woowa-bm/BMJUA_ttf.ttf            # fonts-woowa-bm
    truetype/quicksand/Quicksand-Bold.ttf      # fonts-quicksand
    truetype/dejavu/DejaVuSans-Bold.ttf        # fonts-dejavu-core
)
foreach(font ${fonts})
    get_filename_component(name ${font} NAME)
    find_file(FONT_${name} ${font} PATHS /usr/local/share/fonts /usr/share/fonts NO_DEFAULT_PATH)
    if(NOT FONT_${name})
        message(FATAL_ERROR "The font ${name} is missing. Install the package named beside it in content/pack.cmake.")
    endif()
    list(APPEND generated_resources "Fonts/${name}=${FONT_${name}}")
endforeach()

include(${CMAKE_CURRENT_LIST_DIR}/sounds.cmake)
make_sounds(sounds ${CMAKE_CURRENT_LIST_DIR}/resources/Audio Audio/)
list(APPEND generated_resources ${sounds})

add_executable(pack_content ${CMAKE_SOURCE_DIR}/cmake/pack_content.cpp)
target_link_libraries(pack_content PRIVATE zip)

# Sets `result` to a list of "prefix + path in the folder=file".
function(list_entries result folder prefix)
    file(GLOB_RECURSE files CONFIGURE_DEPENDS RELATIVE ${folder} ${folder}/*)
    list(FILTER files EXCLUDE REGEX "(^|/)\\.|\\.(md|sound)$")
    list(TRANSFORM files REPLACE "(.+)" "${prefix}\\1=${folder}/\\1")
    set(${result} ${files} PARENT_SCOPE)
endfunction()

# Zips entries into the file, again whenever one of their files changed.
function(pack_entries output)
    list(SORT ARGN)
    list(JOIN ARGN "\n" lines)
    file(CONFIGURE OUTPUT ${output}.list CONTENT "${lines}\n" @ONLY)
    list(TRANSFORM ARGN REPLACE "^[^=]+=" "")
    add_custom_command(OUTPUT ${output}
        COMMAND pack_content ${output} ${output}.list
        DEPENDS pack_content ${output}.list ${ARGN}
        COMMENT "Packing ${output}" VERBATIM)
endfunction()

list_entries(config ${CMAKE_CURRENT_LIST_DIR}/config assets/config/)
list_entries(resources ${CMAKE_CURRENT_LIST_DIR}/resources assets/resources/)
list(TRANSFORM generated_resources PREPEND assets/resources/)

set(bundles "")
file(GLOB folders CONFIGURE_DEPENDS ${CMAKE_CURRENT_LIST_DIR}/bundles/*)
foreach(folder ${folders})
    get_filename_component(name ${folder} NAME)
    list_entries(entries ${folder} "")
    make_sounds(sounds ${folder} "")
    file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/bundles)
    pack_entries(${CMAKE_BINARY_DIR}/bundles/${name} ${entries} ${sounds})
    list(APPEND bundles ${CMAKE_BINARY_DIR}/bundles/${name})
endforeach()
if(bundles)
    add_executable(bundle_tool ${CMAKE_CURRENT_LIST_DIR}/tools/bundle_tool.cpp)
    target_link_libraries(bundle_tool PRIVATE engine outside framework)
    set(table ${CMAKE_BINARY_DIR}/bundle_table/asset_bindle_config.bin)
    add_custom_command(OUTPUT ${table}
        COMMAND bundle_tool ${table} ${bundles}
        DEPENDS bundle_tool ${bundles} COMMENT "Listing what lies in the bundles" VERBATIM)
    list(TRANSFORM bundles REPLACE "^(.*/(.*))$" "assets/Assets/\\2=\\1")
    list(APPEND bundles assets/Assets/asset_bindle_config.bin=${table})
endif()

# Show effects moment by moment to whoever draws them, and boards to whoever designs them. Built when asked for.
foreach(tool effect_strip level_sheet)
    add_executable(${tool} EXCLUDE_FROM_ALL ${CMAKE_CURRENT_LIST_DIR}/tools/${tool}.cpp)
    target_link_libraries(${tool} PRIVATE engine outside framework match3)
    add_dependencies(${tool} package)
endforeach()

set(package ${CMAKE_BINARY_DIR}/match3.apk)
pack_entries(${package} ${config} ${resources} ${generated_resources} ${bundles})
add_custom_target(package ALL DEPENDS ${package})
add_dependencies(match3-game package)
