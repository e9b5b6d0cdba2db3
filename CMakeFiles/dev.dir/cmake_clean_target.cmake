file(REMOVE_RECURSE
  "libdev.a"
)
