file(REMOVE_RECURSE
  "libvosk.a"
)
