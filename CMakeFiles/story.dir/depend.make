# Empty dependencies file for story.
# This may be replaced when dependencies are built.
