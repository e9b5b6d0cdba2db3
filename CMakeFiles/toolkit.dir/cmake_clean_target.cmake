file(REMOVE_RECURSE
  "libtoolkit.a"
)
