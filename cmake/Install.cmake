# Game and server look for their files in the folders above their own (game/protocol/Packed.h), so
# they can be started from anywhere. In a build folder, this link leads them to the source folder's
# content/.
if(NOT CMAKE_BINARY_DIR STREQUAL CMAKE_SOURCE_DIR)
    file(CREATE_LINK ${CMAKE_SOURCE_DIR}/content ${CMAKE_BINARY_DIR}/content SYMBOLIC)
endif()

# In lib/karts, the server and the packages are laid out as in the build folder, so that the game
# finds them. The installation can be moved as a whole.
set(home lib/karts)
install(CODE "set(CMAKE_INSTALL_DO_STRIP ON)")    # debug information would be most of the size
install(TARGETS karts DESTINATION ${home})
install(TARGETS karts_server DESTINATION ${home}/server)

# Leaves out the archives of patch mode: they contain most content a second time, and the game
# doesn't start in that mode by default.
set(packed ${CMAKE_BINARY_DIR}/packed)
install(DIRECTORY ${packed}/BuiltIn ${packed}/Server ${packed}/Served DESTINATION ${home}/packed
    PATTERN *.YxASSET EXCLUDE PATTERN _version.txt EXCLUDE)

# The game ships with the same packages that the server offers for download, so the shipped folder is
# a link to the server's. The reverse isn't possible: the content server doesn't follow links.
install(CODE "set(home ${home})\nset(packed \"${packed}\")")
install(CODE [[
    file(GLOB manifest "${packed}/Shipped/*/*.manifest")
    get_filename_component(platform "${manifest}" NAME_WE)
    file(INSTALL "${manifest}" DESTINATION "${CMAKE_INSTALL_PREFIX}/${home}/packed/Served/packages")

    function(install_link link target)
        set(link "${CMAKE_INSTALL_PREFIX}/${link}")
        get_filename_component(folder "$ENV{DESTDIR}${link}" DIRECTORY)
        file(MAKE_DIRECTORY "${folder}")
        file(CREATE_LINK ${target} "$ENV{DESTDIR}${link}" SYMBOLIC)
        set(CMAKE_INSTALL_MANIFEST_FILES ${CMAKE_INSTALL_MANIFEST_FILES} "${link}" PARENT_SCOPE)
    endfunction()
    install_link(${home}/packed/Shipped/${platform} ../Served/packages)
    install_link(bin/karts ../${home}/karts)
    install_link(bin/karts_server ../${home}/server/karts_server)
]])
