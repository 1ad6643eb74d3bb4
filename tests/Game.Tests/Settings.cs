// The scene, the clock and the log belong to the whole program, so tests that use them take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
