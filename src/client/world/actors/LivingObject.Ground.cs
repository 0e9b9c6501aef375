/*
 * Tracks the ground under a character and tells listeners when it changes. Entering or leaving a
 * collider with a known material edits the list, and the last entry, or the default if the list is
 * empty, is the ground. After entering A and then B it is B; leaving A changes nothing, and
 * leaving B as well brings back the default.
 */
using Engine;

// What an actor stands on.
public abstract partial class LivingObject
{
    /// <summary>The places that it is in, the last one entered at the end.</summary>
    protected readonly List<FieldMaterial.MaterialTypes> m_fieldMaterialType = [];

    /// <summary>Where it is in no such place.</summary>
    public FieldMaterial.MaterialTypes DefaultFieldMaterialType { get; set; }

    public FieldMaterial.MaterialTypes FieldMaterialType => m_fieldMaterialType.Count > 0 ? m_fieldMaterialType[^1] : DefaultFieldMaterialType;

    /// <summary>Told of each new ground.</summary>
    public XAction<FieldMaterial.MaterialTypes> OnFieldMaterialChanged { get; } = new();
}

public partial class CharacterObject : ITriggerListener
{
    private FieldMaterial.MaterialTypes m_currentFieldMaterial = FieldMaterial.MaterialTypes.None;

    public void WhenEntered(Collider other)
    {
        // Colliders without a registered material are no ground and leave the list alone.
        if (!FieldMaterialManager.instance.GetByInstanceId(other.Owner.Id, out var material))
            return;

        m_fieldMaterialType.Add(material);
        InvokeIfFieldMaterialChanged();
    }

    public void WhenLeft(Collider other)
    {
        // Takes out one entry only, so of two overlapping places with the same material the other
        // still counts.
        if (FieldMaterialManager.instance.GetByInstanceId(other.Owner.Id, out var material) && m_fieldMaterialType.Remove(material))
            InvokeIfFieldMaterialChanged();
    }

    public void InitializeFieldMaterial()
    {
        DefaultFieldMaterialType = FieldMaterialManager.instance.Default;
        InvokeIfFieldMaterialChanged();
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        InitializeFieldMaterial();
    }

    private void InvokeIfFieldMaterialChanged()
    {
        if (FieldMaterialType == m_currentFieldMaterial)
            return;

        // Stored before the listeners run, so a check that they set off compares with the new
        // ground.
        m_currentFieldMaterial = FieldMaterialType;
        OnFieldMaterialChanged.DoEach(m_currentFieldMaterial);
    }
}
