# Foreign libraries, each behind a target of its own, with their headers as system headers.

find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(glm REQUIRED)

add_library(lib_math_options INTERFACE)
target_compile_definitions(lib_math_options INTERFACE GLM_FORCE_LEFT_HANDED GLM_ENABLE_EXPERIMENTAL)

function(foreign_library name)
  pkg_check_modules(${name} REQUIRED IMPORTED_TARGET ${ARGN})
  add_library(lib_${name} INTERFACE)
  target_include_directories(lib_${name} SYSTEM INTERFACE ${${name}_INCLUDE_DIRS})
  target_link_libraries(lib_${name} INTERFACE PkgConfig::${name})
endfunction()

foreign_library(json nlohmann_json)
foreign_library(sdl sdl2)
foreign_library(sdl_image SDL2_image)
foreign_library(sdl_ttf SDL2_ttf)
foreign_library(gles glesv2 egl)
foreign_library(zstd libzstd)
foreign_library(openal openal)
foreign_library(sndfile sndfile)
foreign_library(bullet bullet)
foreign_library(curl libcurl)
foreign_library(zip libzip)
foreign_library(ssl openssl)
foreign_library(rsvg librsvg-2.0 cairo)

# Without pkg-config files
add_library(lib_box2d INTERFACE)
target_link_libraries(lib_box2d INTERFACE box2d)
add_library(lib_recast INTERFACE)
target_link_libraries(lib_recast INTERFACE Recast Detour)
