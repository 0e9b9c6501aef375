using Engine;

/// <summary>A value of a model's materials.</summary>
public sealed class MaterialPropertyAdapterValue_Float(float defaultValue = 0)
{
    /// <summary>What it is to be in the next frame; tweens write it.</summary>
    public float destinationValue = defaultValue;
}

/// <summary>Lights up the edges of a character that is hit.</summary>
[Addition]
public sealed partial class RimEffectPropertyAdapter : Component
{
    public MaterialPropertyAdapterValue_Float rimPower { get; } = new();
}

/// <summary>Lights up the edges of a monster, lets it appear and dissolves it.</summary>
[Addition]
public sealed partial class MonsterEffectPropertyAdapter : Component
{
    public MaterialPropertyAdapterValue_Float rimPower { get; } = new();

    /// <summary>0 hides the model, 0.9 shows it whole.</summary>
    public MaterialPropertyAdapterValue_Float crossFadeValue { get; } = new(0.9f);

    public MaterialPropertyAdapterValue_Float dissolveAmount { get; } = new();
}
