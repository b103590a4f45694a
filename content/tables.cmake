# Packs the readable tables, texts and settings into the folder of files that the game reads.
# It is made of the few files that it needs, so that a change elsewhere in the game packs nothing again.
add_executable(pack_tables content/tools/tables/pack_tables.cpp
               game/core/Json.cpp game/core/JsonText.cpp game/core/TovAes256.cpp game/core/TovEncrypt.cpp
               game/core/net/PercentEncoding.cpp game/core/tables/TableManagerNames.cpp engine/base/Text.cpp)
target_include_directories(pack_tables PRIVATE ${CMAKE_SOURCE_DIR})
target_include_directories(pack_tables SYSTEM PRIVATE ${MAGIC_ENUM})
target_link_libraries(pack_tables PRIVATE OpenSSL::Crypto)

file(GLOB table_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/tables/*.json
     ${CMAKE_SOURCE_DIR}/content/texts/*.txt)
add_custom_command(
  OUTPUT ${PACKAGE_DIR}/DataServer/versions.json
  # Two build folders may come here at the same time.
  COMMAND flock ${PACKAGE_DIR}.lock $<TARGET_FILE:pack_tables> ${CMAKE_SOURCE_DIR}/content ${PACKAGE_DIR}
  DEPENDS pack_tables ${table_sources} ${CMAKE_SOURCE_DIR}/content/settings.json
  COMMENT "Packing the data tables"
  VERBATIM)
add_custom_target(package_tables ALL DEPENDS ${PACKAGE_DIR}/DataServer/versions.json)
add_dependencies(package_files package_tables)
