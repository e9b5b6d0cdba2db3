# Empty dependencies file for vosk.
# This may be replaced when dependencies are built.
