# A module is one folder of sources. Classes register themselves by name for scene files, so programs take over all
# objects of a module, also those that no code calls: modules are object libraries.

# Precompiled headers: of the standard library for core and tools, of the engine for all others.
add_library(Pch INTERFACE)
add_library(EnginePch INTERFACE)
if(GAME_PCH)
	target_precompile_headers(Pch INTERFACE "$<$<COMPILE_LANGUAGE:CXX>:${CMAKE_SOURCE_DIR}/src/Pch.h>")
	target_precompile_headers(EnginePch INTERFACE "$<$<COMPILE_LANGUAGE:CXX>:${CMAKE_SOURCE_DIR}/src/EnginePch.h>")
endif()

# add_module(NAME folders [DEPENDS modules...] [LIBRARIES outside libraries...] [PCH Pch])
function(add_module inName inFolder)
	cmake_parse_arguments(ARG "" "PCH" "DEPENDS;LIBRARIES" ${ARGN})
	if(NOT ARG_PCH)
		set(ARG_PCH EnginePch)
	endif()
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
	target_link_libraries(${inName} PUBLIC ${ARG_DEPENDS} PRIVATE ${ARG_LIBRARIES} ${ARG_PCH})
endfunction()

# Links modules into a program: each one that it needs is named, also those below others.
function(link_modules inProgram)
	target_link_libraries(${inProgram} PRIVATE ${ARGN})
endfunction()
