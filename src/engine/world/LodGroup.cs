using System.Numerics;

namespace Engine;

/// <summary>One level of detail.</summary>
[Record]
public sealed class LodLevel
{
    /// <summary>It is shown while the group covers at least this part of the screen's height.</summary>
    public float Height;

    [Optional] public List<Visual> Visuals = [];
}

/// <summary>
/// Shows only the visuals of the level that fits its size before the main camera, and none below the last level. A visual
/// may stand in several levels.
/// </summary>
[FrameOrder(1000)]
public sealed class LodGroup : Component
{
    /// <summary>Its height at scale 1.</summary>
    public float Size = 2;

    /// <summary>The finest first.</summary>
    [Optional] public LodLevel[] Levels = [new() { Height = 0.25f }, new() { Height = 0.08f }, new() { Height = 0.015f }];

    /// <summary>Above 1, all groups keep their finer levels to a greater distance.</summary>
    public static float Bias { get; set; } = 1;

    /// <summary>The level that is shown; the number of levels when none is.</summary>
    public int Level { get; private set; }

    protected internal override void EachLateFrame()
    {
        var camera = Camera.Main;
        if (!camera.Exists())
            return;

        var view = 2 * Vector3.Distance(camera.Owner.Position, Owner.Position) * MathF.Tan(camera.FieldOfView * Angles.ToRadians / 2);
        var size = Size * Owner.Scale.Y * Bias;
        Level = 0;
        while (Level < Levels.Length && size < Levels[Level].Height * view)
            Level++;

        foreach (var level in Levels)
            Mark(level, Clock.Frame);
        if (Level < Levels.Length)
            Mark(Levels[Level], -1);
    }

    private static void Mark(LodLevel level, int leftOutIn)
    {
        foreach (var visual in level.Visuals)
        {
            if (visual.Exists())
                visual.LeftOutIn = leftOutIn;
        }
    }
}
