namespace Engine;

/// <summary>The random numbers of the main thread. A test seeds them, so that a walk repeats itself.</summary>
public static class Chance
{
    [ThreadStatic] private static Random? seeded;

    public static Random Source => seeded ?? Random.Shared;

    public static void Seed(int seed) => seeded = new(seed);
}
