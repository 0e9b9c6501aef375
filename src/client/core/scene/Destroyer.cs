using Engine;

/// <summary>Removes or hides its object after a time.</summary>
[Addition]
public sealed class Destroyer : Component
{
    public enum DestroyTypes
    {
        ExpiredTime = 0,

        /// <summary>The object is switched off. Before it is switched on again, <see cref="Value"/> wants a new time.</summary>
        ExpiredTimeWithDeactive = 1,
    }

    public DestroyTypes m_DestroyType;

    /// <summary>Seconds that are left.</summary>
    public float m_Value;

    public DestroyTypes DestroyType
    {
        get => m_DestroyType;
        set => m_DestroyType = value;
    }

    public float Value
    {
        get => m_Value;
        set => m_Value = value;
    }

    protected override void EachFrame()
    {
        m_Value -= Clock.Delta;
        if (m_Value > 0)
            return;

        if (m_DestroyType == DestroyTypes.ExpiredTime)
            Owner.Destroy();
        else
            Owner.Active = false;
    }
}
