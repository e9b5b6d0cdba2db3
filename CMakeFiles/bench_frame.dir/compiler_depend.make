# Empty compiler generated dependencies file for bench_frame.
# This may be replaced when dependencies are built.
