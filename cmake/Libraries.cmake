# The outside libraries, found once. Only sources of src/platform and of the tools use them.

find_package(Threads REQUIRED)
find_package(PkgConfig REQUIRED)
find_package(fmt REQUIRED)
find_package(nlohmann_json REQUIRED)
find_package(pugixml REQUIRED)
find_package(SQLite3 REQUIRED)
find_package(OpenSSL REQUIRED)
find_package(CURL REQUIRED)
find_package(GTest REQUIRED)
find_package(ZLIB REQUIRED)
find_package(benchmark REQUIRED)
find_package(meshoptimizer REQUIRED)
pkg_check_modules(Utf8proc REQUIRED IMPORTED_TARGET libutf8proc)
pkg_check_modules(Bullet REQUIRED IMPORTED_TARGET bullet)
pkg_check_modules(FreeType REQUIRED IMPORTED_TARGET freetype2)
pkg_check_modules(HarfBuzz REQUIRED IMPORTED_TARGET harfbuzz)
pkg_check_modules(Sdl REQUIRED IMPORTED_TARGET sdl2)
pkg_check_modules(X11 REQUIRED IMPORTED_TARGET x11)
pkg_check_modules(Vorbis REQUIRED IMPORTED_TARGET vorbisenc vorbisfile vorbis ogg)
pkg_check_modules(Rsvg REQUIRED IMPORTED_TARGET librsvg-2.0)

add_library(Filament INTERFACE)
target_include_directories(Filament SYSTEM INTERFACE /usr/include/filament-1.9)
target_link_libraries(Filament INTERFACE filament filament_backend filament_utils filament_filabridge filament_ibl)

add_library(stb INTERFACE)			# the headers; each module that uses one compiles it in one of its sources
target_include_directories(stb SYSTEM INTERFACE /usr/include/stb)

add_library(ImGui INTERFACE)
target_include_directories(ImGui SYSTEM INTERFACE /usr/include/imgui)
target_link_libraries(ImGui INTERFACE imgui -lstb)		# it draws its letters with it
