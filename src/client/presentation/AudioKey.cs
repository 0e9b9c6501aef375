/// <summary>Names a sound. The hash is only good within one run.</summary>
public struct AudioKey : IEquatable<AudioKey>
{
    private string? key;

    public AudioKey(string? key) => Key = key;

    public string? Key
    {
        readonly get => key;
        set
        {
            key = value;
            UpdateHash();
        }
    }

    /// <summary>
    /// Follows Key on every assignment. Setting it directly puts it out of step with the text until
    /// UpdateHash runs.
    /// </summary>
    public int Hash { get; set; }

    public void UpdateHash() => Hash = key is null ? 0 : string.GetHashCode(key);

    /// <summary>
    /// The hash rules out most unequal keys cheaply and the text decides the rest, so two names
    /// with the same hash still differ.
    /// </summary>
    public readonly bool Equals(AudioKey other) => Hash == other.Hash && key == other.key;
    public override readonly bool Equals(object? obj) => obj is AudioKey other && Equals(other);
    public override readonly int GetHashCode() => Hash;
    public override readonly string ToString() => key ?? "";

    public static bool operator ==(AudioKey a, AudioKey b) => a.Equals(b);
    public static bool operator !=(AudioKey a, AudioKey b) => !a.Equals(b);
}
