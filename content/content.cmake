# The folder of files that the game reads: pictures, fonts, sounds and tables. All build folders of this
# checkout share the one in build/package and reach it through a link named "package".
set(PACKAGE_DIR ${CMAKE_SOURCE_DIR}/build/package)
file(MAKE_DIRECTORY ${PACKAGE_DIR})
if(NOT CMAKE_BINARY_DIR STREQUAL ${CMAKE_SOURCE_DIR}/build)
  file(CREATE_LINK ${PACKAGE_DIR} ${CMAKE_BINARY_DIR}/package SYMBOLIC)
endif()

pkg_check_modules(DRAWING REQUIRED IMPORTED_TARGET sdl2 SDL2_image SDL2_ttf)
pkg_check_modules(MUSIC REQUIRED IMPORTED_TARGET fluidsynth libebur128 sndfile)
sources_of(content/tools/sound sound_sources)
add_library(orchestra STATIC ${sound_sources})
target_include_directories(orchestra PUBLIC content/tools)
target_link_libraries(orchestra PRIVATE PkgConfig::MUSIC)
sources_of(content/tools/package package_maker_sources)
sources_of(content/art art_sources)
add_executable(package_maker ${package_maker_sources} ${art_sources})
target_include_directories(package_maker PRIVATE content/art)
target_link_libraries(package_maker PRIVATE orchestra PkgConfig::DRAWING Threads::Threads)
target_precompile_headers(package_maker PRIVATE engine/precompiled.h)
# Tools of the build: always fast, whatever the game is checked for.
foreach(tool orchestra package_maker)
  target_compile_options(${tool} PRIVATE -O2 -fno-sanitize=all)
endforeach()
target_link_options(package_maker PRIVATE -fno-sanitize=all)

set(content ${CMAKE_SOURCE_DIR}/content)
file(GLOB_RECURSE package_sources CONFIGURE_DEPENDS
     ${content}/pictures/*.txt ${content}/art/*.txt ${content}/art/*.fig
     ${content}/stories/*.txt ${content}/music/*.txt ${content}/images/*
     ${content}/Assets/* ${content}/Data/* ${content}/Fonts/* ${content}/Sound/*
     ${content}/Pages/* ${content}/Tov/* ${content}/remote_config_data.txt ${content}/sounds.txt)
add_custom_command(
  OUTPUT ${PACKAGE_DIR}/files.txt
  # Two build folders may come here at the same time.
  COMMAND flock ${PACKAGE_DIR}.lock $<TARGET_FILE:package_maker> ${content} ${PACKAGE_DIR}
  DEPENDS package_maker ${package_sources}
  COMMENT "Putting the package together"
  VERBATIM)
add_custom_target(package_files ALL DEPENDS ${PACKAGE_DIR}/files.txt)
