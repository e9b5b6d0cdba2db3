file(REMOVE_RECURSE
  "libdatabase.a"
)
