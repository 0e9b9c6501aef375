namespace Engine;

/// <summary>
/// Sounds that are made louder and quieter together, such as music or voices. Its volume has two parts: one that the
/// player sets, and one that a <see cref="SoundMix"/> takes away for a while.
/// </summary>
public sealed class SoundGroup
{
    internal SoundGroup(string name) => Name = name;

    public string Name { get; }

    /// <summary>The mixer's value that sets its volume; missing when nothing does.</summary>
    public string? Parameter { get; set; }

    /// <summary>In decibels, as the present mix has it.</summary>
    public float Mixed { get; internal set; }

    internal float Gain => SoundMixer.ToGain(Mixed + (Parameter is null ? 0 : SoundMixer.Get(Parameter)));
}

/// <summary>How loud groups are in some situation: decibels by their names, 0 for those left out.</summary>
public sealed class SoundMix(string name, Dictionary<string, float> volumes)
{
    public static readonly SoundMix Plain = new("Plain", []);

    public string Name { get; } = name;
    public IReadOnlyDictionary<string, float> Volumes { get; } = volumes;
}

/// <summary>The groups and the values that their volumes hang on, in decibels: 0 as recorded, −80 silent.</summary>
public static class SoundMixer
{
    public const float Silent = -80;

    private static readonly Dictionary<string, SoundGroup> Groups = [];
    private static readonly Dictionary<string, float> Values = [];
    private static float secondsLeft;

    /// <summary>What the groups are at, or on their way to.</summary>
    public static SoundMix Mix { get; private set; } = SoundMix.Plain;

    /// <summary>The group of a name, made when it is asked for the first time.</summary>
    public static SoundGroup Group(string name)
    {
        if (!Groups.TryGetValue(name, out var group))
            Groups.Add(name, group = new SoundGroup(name) { Mixed = Mix.Volumes.GetValueOrDefault(name) });
        return group;
    }

    public static void Set(string parameter, float decibels) => Values[parameter] = decibels;

    public static float Get(string parameter) => Values.GetValueOrDefault(parameter);

    /// <summary>Brings all groups to another mix, step by step.</summary>
    public static void ChangeTo(SoundMix mix, float seconds) => (Mix, secondsLeft) = (mix, Math.Max(0, seconds));

    internal static float ToGain(float decibels) => decibels <= Silent ? 0 : MathF.Pow(10, decibels / 20);

    internal static void Advance(float seconds)
    {
        var part = secondsLeft <= seconds ? 1 : seconds / secondsLeft;
        secondsLeft = Math.Max(0, secondsLeft - seconds);
        foreach (var group in Groups.Values)
            group.Mixed += (Mix.Volumes.GetValueOrDefault(group.Name) - group.Mixed) * part;
    }

    internal static void Reset()
    {
        Groups.Clear();
        Values.Clear();
        (Mix, secondsLeft) = (SoundMix.Plain, 0);
    }
}
