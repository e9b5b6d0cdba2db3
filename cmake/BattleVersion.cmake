# Writes the version of a build's battles: a digest of all files that decide battles, and when these last changed, in
# seconds since the epoch. Comments and empty lines aren't in the digest, since they decide nothing.
#   cmake -DSOURCE=. -DFILES=files.txt -DOUTPUT=battle.version -P BattleVersion.cmake
cmake_minimum_required(VERSION 3.25)
file(STRINGS ${FILES} files)
set(digests)
set(changed 0)
foreach(file ${files})
  file(READ ${SOURCE}/${file} text)
  if(file MATCHES "csv$")
    string(REGEX REPLACE "\n#[^\n]*" "" text "\n${text}")
  else()
    string(REGEX REPLACE "[ \n]+//[^\n]*" "" text "\n${text}")
  endif()
  string(REGEX REPLACE "\n+" "\n" text "${text}")
  string(SHA256 digest "${text}")
  string(APPEND digests "${file} ${digest}\n")
  # This time is right if the sources come from an archive, which keeps the times of its files.
  file(TIMESTAMP ${SOURCE}/${file} time "%s" UTC)
  if(time GREATER changed)
    set(changed ${time})
  endif()
endforeach()
string(SHA256 digest "${digests}")

# In a git checkout, files have the time of the download. So the last commit counts, unless a file was changed since.
execute_process(COMMAND git log -1 --format=%ct -- ${FOLDERS} WORKING_DIRECTORY ${SOURCE}
  OUTPUT_VARIABLE committed OUTPUT_STRIP_TRAILING_WHITESPACE ERROR_QUIET)
if(committed)
  execute_process(COMMAND git status --porcelain -- ${FOLDERS} WORKING_DIRECTORY ${SOURCE} OUTPUT_VARIABLE edited ERROR_QUIET)
  if(NOT edited)
    set(changed ${committed})
  endif()
endif()
file(WRITE ${OUTPUT} "${digest} ${changed}\n")
