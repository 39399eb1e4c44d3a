# Libraries that areas can name in LINKS. All are Debian packages (tools/packages.txt).
find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(GTest REQUIRED)
find_package(benchmark REQUIRED)
include(GoogleTest)

pkg_check_modules(Sdl REQUIRED IMPORTED_TARGET sdl2)
# SDL's -D_REENTRANT would be incompatible with the precompiled header.
set_target_properties(PkgConfig::Sdl PROPERTIES INTERFACE_COMPILE_OPTIONS "")
pkg_check_modules(Bullet REQUIRED IMPORTED_TARGET bullet)
pkg_check_modules(Gles REQUIRED IMPORTED_TARGET glesv2)
pkg_check_modules(Png REQUIRED IMPORTED_TARGET libpng)
pkg_check_modules(Jpeg REQUIRED IMPORTED_TARGET libjpeg)
pkg_check_modules(Zip REQUIRED IMPORTED_TARGET libzip)
pkg_check_modules(Gltf REQUIRED IMPORTED_TARGET tinygltf)
pkg_check_modules(Freetype REQUIRED IMPORTED_TARGET freetype2)
pkg_check_modules(OpenAl REQUIRED IMPORTED_TARGET openal)
pkg_check_modules(Vorbis REQUIRED IMPORTED_TARGET vorbisfile)
pkg_check_modules(Theora REQUIRED IMPORTED_TARGET theoradec ogg)
pkg_check_modules(Crypto REQUIRED IMPORTED_TARGET libcrypto)
pkg_check_modules(Ssl REQUIRED IMPORTED_TARGET libssl)
pkg_check_modules(Curl REQUIRED IMPORTED_TARGET libcurl)
pkg_check_modules(Sqlite REQUIRED IMPORTED_TARGET sqlite3)
pkg_check_modules(Mosquitto REQUIRED IMPORTED_TARGET libmosquitto)
pkg_check_modules(Lzf REQUIRED IMPORTED_TARGET liblzf)
find_package(Boost 1.74 REQUIRED)    # header-only
find_package(ZLIB REQUIRED)
find_program(FLATC flatc REQUIRED)    # the library itself is header-only
