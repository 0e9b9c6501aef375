namespace Engine;

internal enum Source
{
    /// <summary>Overtones over a steady or dying tone.</summary>
    Tone,

    /// <summary>A plucked string.</summary>
    String,

    /// <summary>Wind, water, steps: noise around the pitch.</summary>
    Noise,
}

/// <summary>How notes sound.</summary>
/// <param name="Overtones">How loud the first, second … partial is.</param>
internal sealed record Instrument(Source Source, params float[] Overtones)
{
    private static readonly Dictionary<string, Instrument> All = new()
    {
        ["string"] = new(Source.String) { Ring = 3.5f, Brightness = 0.45f },
        ["pad"] = new(Source.Tone, 1, 0.4f, 0.16f, 0.06f) { Attack = 1.4f, Ring = 2.2f, Width = 0.0012f },
        ["flute"] = new(Source.Tone, 1, 0.22f, 0.1f, 0.02f) { Attack = 0.09f, Ring = 0.35f, Vibrato = 0.005f, Breath = 0.05f },
        ["bell"] = new(Source.Tone, 1, 0.35f, 0.12f) { IsStruck = true, Attack = 0.003f, Ring = 2.5f, Stretch = 1.006f },
        ["drum"] = new(Source.Tone, 1, 0.25f) { IsStruck = true, Attack = 0.004f, Ring = 0.9f, Stretch = 0.8f, Glide = 0.7f, Breath = 0.05f },
        ["bird"] = new(Source.Tone, 1, 0.08f) { Attack = 0.015f, Ring = 0.06f, Glide = 0.25f },
        ["noise"] = new(Source.Noise) { Attack = 0.01f, Ring = 0.1f, Brightness = 0.5f },
    };

    /// <summary>Seconds until it is at its loudest.</summary>
    public float Attack { get; init; }

    /// <summary>Seconds from the note's end, or its stroke, until it is gone.</summary>
    public float Ring { get; init; } = 0.2f;

    /// <summary>Dies away from the beginning, however long the note is.</summary>
    public bool IsStruck { get; init; }

    /// <summary>Sounds for as long as its notes are.</summary>
    public bool Holds => !IsStruck && Source != Source.String;

    /// <summary>Of a string: how hard it is plucked. Of noise: how far it spreads around its pitch. From 0 to 1.</summary>
    public float Brightness { get; init; }

    /// <summary>Begins so much above its pitch, as a part of it.</summary>
    public float Glide { get; init; }

    /// <summary>Each overtone stands so much higher than it should: metal and skin do.</summary>
    public float Stretch { get; init; } = 1;

    /// <summary>Played by three, so much apart.</summary>
    public float Width { get; init; }
    public float Vibrato { get; init; }

    /// <summary>Noise in the tone.</summary>
    public float Breath { get; init; }

    public static Instrument Find(string name) => All.TryGetValue(name, out var instrument)
        ? instrument
        : throw new FormatException($"there is no instrument '{name}', only {string.Join(", ", All.Keys)}");
}
