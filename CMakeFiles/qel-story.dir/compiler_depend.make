# Empty compiler generated dependencies file for qel-story.
# This may be replaced when dependencies are built.
