/// <summary>An effect on an actor that changes it for a time.</summary>
public abstract partial class PassiveSkillComponent;

public partial class PassiveSkillComponentCollection
{
    public void Add(PassiveSkillComponent component) { }

    public void Remove(Type type) { }
}

/// <summary>The effects that an actor is under.</summary>
public partial class PassiveSkillController
{
    public PassiveSkillComponentCollection Skills { get; } = new();
}

/// <summary>The kinds of buffs.</summary>
public partial class BuffData
{
    /// <summary>Null for a buff without an effect of its own.</summary>
    public static PassiveSkillComponent? Create(int buffIndex, LivingObject charObject) => null;

    public static Type? GetBuffType(int index) => null;
}
