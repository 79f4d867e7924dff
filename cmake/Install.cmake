# What `cmake --install` puts on a school's computer: the three deliverables, and the desktop
# entry by which a teacher starts the planner. docs/administration.md tells the rest.

include(GNUInstallDirs)

# The planner finds its library relative to itself, so an installation can be moved as a whole.
set(zn_library_folder ${CMAKE_INSTALL_LIBDIR}/zenta)
file(RELATIVE_PATH zn_way_to_library ${CMAKE_INSTALL_FULL_BINDIR} ${CMAKE_INSTALL_FULL_LIBDIR}/zenta)
set_target_properties(Zadeve PROPERTIES INSTALL_RPATH "$ORIGIN/${zn_way_to_library}")

install(TARGETS Zadeve RUNTIME DESTINATION ${CMAKE_INSTALL_BINDIR})
install(TARGETS ZentaUpgrader RUNTIME DESTINATION ${CMAKE_INSTALL_SBINDIR})
install(TARGETS ZnInternet LIBRARY DESTINATION ${zn_library_folder})
install(FILES src/app/Zadeve.desktop DESTINATION ${CMAKE_INSTALL_DATADIR}/applications)
install(FILES qml/images/Zadeve.svg DESTINATION ${CMAKE_INSTALL_DATADIR}/icons/hicolor/scalable/apps)

# An installer reads this file, so that it can refuse to go back to an older version.
file(CONFIGURE OUTPUT version CONTENT "${PROJECT_VERSION}\n")
install(FILES ${CMAKE_BINARY_DIR}/version DESTINATION ${CMAKE_INSTALL_DATADIR}/zenta)
