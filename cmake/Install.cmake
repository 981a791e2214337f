# What `cmake --install` puts under the prefix. The program finds its files in "app" beside itself.

set(home libexec/kidora)
install(TARGETS kidora DESTINATION ${home})
# Everybody may read them, also the keys, which whoever installs may keep to himself.
install(DIRECTORY ${KIDORA_APP_DIR}/ DESTINATION ${home}/app
  PATTERN programs/* PERMISSIONS OWNER_READ OWNER_WRITE OWNER_EXECUTE
    GROUP_READ GROUP_EXECUTE WORLD_READ WORLD_EXECUTE)
install(FILES ${KIDORA_BUILTIN_DIR}/native/icon.png
  DESTINATION share/icons/hicolor/256x256/apps RENAME kidora.png)

# The desktop entry names the prefix, which --prefix may give as late as this.
install(CODE "set(home ${home})\nset(entry \"${CMAKE_CURRENT_LIST_DIR}/kidora.desktop.in\")")
install(CODE [[
  get_filename_component(prefix "${CMAKE_INSTALL_PREFIX}/" ABSOLUTE)
  set(root "$ENV{DESTDIR}${prefix}")
  set(program "${prefix}/${home}/kidora")
  file(MAKE_DIRECTORY "${root}/bin")
  file(CREATE_LINK "../${home}/kidora" "${root}/bin/kidora" SYMBOLIC)
  configure_file("${entry}" "${root}/share/applications/kidora.desktop" @ONLY)
  list(APPEND CMAKE_INSTALL_MANIFEST_FILES
    "${prefix}/bin/kidora" "${prefix}/share/applications/kidora.desktop")
  # Tells the desktop who receives the app's links. A package does that when it is unpacked.
  if("$ENV{DESTDIR}" STREQUAL "")
    execute_process(COMMAND update-desktop-database "${prefix}/share/applications"
      COMMAND_ERROR_IS_FATAL ANY)
  endif()
]])
