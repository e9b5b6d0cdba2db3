# Empty compiler generated dependencies file for qel.
# This may be replaced when dependencies are built.
