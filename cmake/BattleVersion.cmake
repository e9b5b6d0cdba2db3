# Writes which battles a build fights: a digest of all files that decide them, and when those last changed, in seconds.
#   cmake -DSOURCE=. -DFILES=files.txt -DOUTPUT=battle.version -P BattleVersion.cmake
cmake_minimum_required(VERSION 3.25)
file(STRINGS ${FILES} files)
set(digests)
set(changed 0)
foreach(file ${files})
  file(SHA256 ${SOURCE}/${file} digest)
  string(APPEND digests "${file} ${digest}\n")
  # An archive keeps the times of its files.
  file(TIMESTAMP ${SOURCE}/${file} time "%s" UTC)
  if(time GREATER changed)
    set(changed ${time})
  endif()
endforeach()
string(SHA256 digest "${digests}")

# In a checkout they are those of the download, so the commit counts, unless somebody has changed a file since.
execute_process(COMMAND git log -1 --format=%ct -- ${FOLDERS} WORKING_DIRECTORY ${SOURCE}
  OUTPUT_VARIABLE committed OUTPUT_STRIP_TRAILING_WHITESPACE ERROR_QUIET)
if(committed)
  execute_process(COMMAND git status --porcelain -- ${FOLDERS} WORKING_DIRECTORY ${SOURCE} OUTPUT_VARIABLE edited ERROR_QUIET)
  if(NOT edited)
    set(changed ${committed})
  endif()
endif()
file(WRITE ${OUTPUT} "${digest} ${changed}\n")
