using System.Globalization;
using Engine;

/// <summary>A setting of the player that the device keeps under a key, and what it drives.</summary>
public abstract class Option(string key)
{
    public string Key { get; } = key;

    /// <summary>Takes the stored value, or the default, and applies it.</summary>
    public abstract void Load();
}

/// <param name="otherwise">The value of a device that has none stored.</param>
public sealed class Option<T>(string key, Func<T> otherwise) : Option(key) where T : struct
{
    private T current;

    public Option(string key, T otherwise) : this(key, () => otherwise) { }

    /// <summary>Brings the new value to what it drives. False drops it: then it is not stored either.</summary>
    public Func<T, bool>? Apply { get; init; }

    /// <summary>Brings a value into its bounds.</summary>
    public Func<T, T>? Limit { get; init; }

    /// <summary>Applied only when it differs.</summary>
    public bool OnlyChanges { get; init; }

    /// <summary>The value before the first load.</summary>
    public T First { init => current = value; }

    /// <summary>Every load brings the default, whatever is stored.</summary>
    public bool IgnoresStored { get; init; }

    public T Value
    {
        get => current;
        set
        {
            if (Limit is not null)
                value = Limit(value);
            if (OnlyChanges && EqualityComparer<T>.Default.Equals(current, value))
                return;

            current = value;
            if (Apply?.Invoke(value) ?? true)
                Configuration.Save(Key, value);
        }
    }

    public override void Load() => Value = IgnoresStored ? otherwise() : Stored();

    private T Stored()
    {
        if (!Preferences.Has(Key))
            return otherwise();

        if (typeof(T) == typeof(float))
            return (T)(object)Preferences.Get(Key, 0f);
        if (typeof(T) == typeof(long))
            return long.TryParse(Preferences.Get(Key, ""), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? (T)(object)number : otherwise();

        var whole = Preferences.Get(Key, 0);
        return typeof(T) == typeof(bool) ? (T)(object)(whole != 0) : typeof(T).IsEnum ? (T)Enum.ToObject(typeof(T), whole) : (T)(object)whole;
    }
}
