# Empty compiler generated dependencies file for test_stories.
# This may be replaced when dependencies are built.
