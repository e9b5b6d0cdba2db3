# Empty compiler generated dependencies file for film.
# This may be replaced when dependencies are built.
