# A module is one folder of sources. Classes register themselves by name for scene files, so programs take over all
# objects of a module, also those that no code calls: modules are object libraries.

# Precompiled headers, each made once: Pch of the standard library for core and tools, EnginePch of the engine for all others.
# All targets that share one must be compiled with the same options.
foreach(header Pch EnginePch)
	file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/${header}.cpp CONTENT "// Makes the precompiled header.\n")
	add_library(${header} OBJECT ${CMAKE_BINARY_DIR}/${header}.cpp)
	target_include_directories(${header} PRIVATE ${CMAKE_SOURCE_DIR}/src)
	target_precompile_headers(${header} PRIVATE ${CMAKE_SOURCE_DIR}/src/${header}.h)
endforeach()

# add_module(NAME folder [DEPENDS modules...] [LIBRARIES outside libraries...] [PCH Pch])
function(add_module inName inFolder)
	cmake_parse_arguments(ARG "" "PCH" "DEPENDS;LIBRARIES" ${ARGN})
	if(NOT ARG_PCH)
		set(ARG_PCH EnginePch)
	endif()
	file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${inFolder}/*.cpp)
	list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
	if(NOT sources)
		add_library(${inName} INTERFACE)
		target_link_libraries(${inName} INTERFACE ${ARG_DEPENDS})
		return()
	endif()
	add_library(${inName} OBJECT ${sources})
	set_target_properties(${inName} PROPERTIES LINKER_LANGUAGE CXX)
	target_include_directories(${inName} PUBLIC ${CMAKE_SOURCE_DIR}/src)
	target_link_libraries(${inName} PUBLIC ${ARG_DEPENDS} PRIVATE ${ARG_LIBRARIES})
	target_precompile_headers(${inName} REUSE_FROM ${ARG_PCH})
endfunction()

# Links modules into a program: each one that it needs is named, also those below others.
function(link_modules inProgram)
	target_link_libraries(${inProgram} PRIVATE ${ARGN})
	if(PlatformScene IN_LIST ARGN)
		target_precompile_headers(${inProgram} REUSE_FROM EnginePch)
	else()
		target_precompile_headers(${inProgram} REUSE_FROM Pch)
	endif()
endfunction()
