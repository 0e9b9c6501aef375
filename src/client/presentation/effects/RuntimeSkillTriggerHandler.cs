/// <summary>Leads from an event in a skill's motion to its effects, sounds and functions.</summary>
public partial class RuntimeSkillTriggerHandler
{
    public TriggerTable TriggerTable { get; } = new();
    public SoundTriggerTable SoundFunctionTable { get; } = new();
}

/// <summary>How often the motion of a skill triggers something.</summary>
public partial class TriggerTable
{
    public int GetTriggerCount(int skillIndex) => 0;
}

/// <summary>The sounds of each trigger.</summary>
public partial class SoundTriggerTable
{
    public void Iterate(int skillIndex, int triggerIndex, Action<SoundTriggerDataBlock, int> action) { }
}

public partial class SoundTriggerDataBlock
{
    public void Preload(int localIndex, LOAD_PRIORITY priority) { }
}
