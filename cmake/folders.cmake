# compile_together(target sources...): with CMAKE_UNITY_BUILD the files of each folder are compiled as one. Names that a file
# has for itself must therefore differ from those of its neighbours.
function(compile_together target)
  foreach(file ${ARGN})
    get_filename_component(folder ${file} DIRECTORY)
    string(MAKE_C_IDENTIFIER ${folder} folder)
    set_source_files_properties(${file} PROPERTIES UNITY_GROUP ${folder})
  endforeach()
  set_target_properties(${target} PROPERTIES UNITY_BUILD_MODE GROUP)
  if(CMAKE_UNITY_BUILD)
    target_compile_options(${target} PRIVATE -Wno-subobject-linkage)  # takes all but the first file for headers
  endif()
endfunction()

# folder_library(name folder libraries...): everything below the folder as one static library.
function(folder_library name folder)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${folder}/*.cpp)
  list(REMOVE_ITEM sources ${CMAKE_SOURCE_DIR}/game/main.cpp)
  add_library(${name} STATIC ${sources})
  compile_together(${name} ${sources})
  target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR})
  target_link_libraries(${name} PUBLIC ${ARGN} lib_math_options Threads::Threads)
endfunction()

# folder_program(name source-file-or-folder libraries...): a program in bin/.
function(folder_program name source)
  set(sources ${CMAKE_SOURCE_DIR}/${source})
  if(IS_DIRECTORY ${sources})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${sources}/*.cpp)
  endif()
  add_executable(${name} ${sources})
  compile_together(${name} ${sources})
  target_link_libraries(${name} PRIVATE ${ARGN})
  set_target_properties(${name} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)
endfunction()
