file(REMOVE_RECURSE
  "libskills.a"
)
