file(REMOVE_RECURSE
  "librules.a"
)
