# Writes when a folder of stories was last released, in seconds since the epoch: the time of its last commit or, if the
# sources come from an archive, of its newest file.
#   cmake -DFOLDER=data/stories -DOUTPUT=stories.released -P StoriesReleased.cmake
cmake_minimum_required(VERSION 3.25)
execute_process(COMMAND git log -1 --format=%ct -- . WORKING_DIRECTORY ${FOLDER}
  OUTPUT_VARIABLE released OUTPUT_STRIP_TRAILING_WHITESPACE ERROR_QUIET)
if(NOT released)
  set(released 0)
  file(GLOB_RECURSE stories ${FOLDER}/*.story)
  foreach(story ${stories})
    file(TIMESTAMP ${story} changed "%s")
    if(changed GREATER released)
      set(released ${changed})
    endif()
  endforeach()
endif()
file(WRITE ${OUTPUT} ${released})
