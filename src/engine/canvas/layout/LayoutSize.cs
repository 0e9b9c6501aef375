namespace Engine;

/// <summary>Says how large an object is to be in a row, column or grid, whatever its other components say.</summary>
[Addition]
public sealed class LayoutSize : Component
{
    [Stored] public float MinWidth { get; set => Set(ref field, value); }
    [Stored] public float MinHeight { get; set => Set(ref field, value); }

    /// <summary>Below 0 the other components or the box decide.</summary>
    [Stored] public float Width { get; set => Set(ref field, value); } = -1;
    [Stored] public float Height { get; set => Set(ref field, value); } = -1;

    /// <summary>Its part of the room that is left over when all have what they prefer.</summary>
    [Stored] public float Share { get; set => Set(ref field, value); }

    /// <summary>Leaves the object where it is.</summary>
    [Stored] public bool Ignored { get; set => Set(ref field, value); }

    private void Set<T>(ref T stored, T value) where T : IEquatable<T>
    {
        if (stored.Equals(value))
            return;

        stored = value;
        LayoutGroup.WhenContentChanged(Owner);
    }
}
