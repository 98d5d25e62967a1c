# The programs of the graphics card: content/shaders, compiled by matc and put into the module that draws.

# add_shader(name file [KEY value ...]): a file ending in .in is a pattern in which @KEY@ is replaced. DEFINE is one for
# the code itself.
set(GAME_SHADERS "")
function(add_shader inName inSource)
	set(folder ${CMAKE_SOURCE_DIR}/content/shaders)
	set(source ${folder}/${inSource})
	set(out ${CMAKE_BINARY_DIR}/shaders)
	if(inSource MATCHES "\\.in$")
		set(NAME ${inName})
		set(keys ${ARGN})
		while(keys)
			list(POP_FRONT keys key value)
			set(${key} "${value}")
		endwhile()
		if(DEFINE)
			set(define -D${DEFINE}=1)
		endif()
		configure_file(${source} ${out}/${inName}.mat @ONLY)
		set(source ${out}/${inName}.mat)
	endif()
	file(GLOB parts CONFIGURE_DEPENDS ${folder}/*.glsl)
	foreach(part ${parts})												# matc looks for them beside the file
		get_filename_component(name ${part} NAME)
		configure_file(${part} ${out}/${name} COPYONLY)
	endforeach()
	add_custom_command(OUTPUT ${out}/${inName}.filamat
		COMMAND matc --platform desktop --api opengl ${define} --output ${out}/${inName}.filamat ${source}
		DEPENDS ${source} ${parts} COMMENT "Shader ${inName}" VERBATIM)
	set(GAME_SHADERS ${GAME_SHADERS} ${inName} PARENT_SCOPE)
endfunction()

# embed_shaders(target): a source that holds all of them as `cShader<name>` and `cShader<name>End`
function(embed_shaders inTarget)
	set(text "// The compiled shaders of content/shaders.\n")
	foreach(name ${GAME_SHADERS})
		set(file ${CMAKE_BINARY_DIR}/shaders/${name}.filamat)
		list(APPEND files ${file})
		string(APPEND text "__asm__(\".section .rodata\\n.balign 16\\n.global cShader${name}\\ncShader${name}:\\n.incbin \\\"${file}\\\"\\n"
			".global cShader${name}End\\ncShader${name}End:\\n.byte 0\\n.text\");\n")
	endforeach()
	set(source ${CMAKE_BINARY_DIR}/shaders/Shaders.cpp)
	file(CONFIGURE OUTPUT ${source} CONTENT "${text}" @ONLY)
	set_source_files_properties(${source} PROPERTIES OBJECT_DEPENDS "${files}")
	target_sources(${inTarget} PRIVATE ${source})
endfunction()
