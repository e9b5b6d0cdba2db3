file(REMOVE_RECURSE
  "libstory.a"
)
