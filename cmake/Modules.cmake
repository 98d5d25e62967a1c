# A module is one folder of sources. Classes register themselves by name for scene files, so programs take over all
# objects of a module, also those that no code calls: modules are object libraries.

add_library(Pch INTERFACE)
if(GAME_PCH)
	target_precompile_headers(Pch INTERFACE "$<$<COMPILE_LANGUAGE:CXX>:${CMAKE_SOURCE_DIR}/src/Pch.h>")
endif()

# add_module(NAME folders [DEPENDS modules...] [LIBRARIES outside libraries...])
function(add_module inName inFolder)
	cmake_parse_arguments(ARG "" "" "DEPENDS;LIBRARIES" ${ARGN})
	list(TRANSFORM inFolder APPEND "/*.cpp" OUTPUT_VARIABLE patterns)
	file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${patterns})
	list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
	if(NOT sources)
		add_library(${inName} INTERFACE)
		target_link_libraries(${inName} INTERFACE ${ARG_DEPENDS})
		return()
	endif()
	add_library(${inName} OBJECT ${sources})
	set_target_properties(${inName} PROPERTIES LINKER_LANGUAGE CXX)
	target_include_directories(${inName} PUBLIC ${CMAKE_SOURCE_DIR}/src)
	target_link_libraries(${inName} PUBLIC ${ARG_DEPENDS} PRIVATE ${ARG_LIBRARIES} Pch)
endfunction()

# Links modules into a program: each one that it needs is named, also those below others.
function(link_modules inProgram)
	target_link_libraries(${inProgram} PRIVATE ${ARGN})
endfunction()
