public sealed partial class InvenItemClient
{
    /// <summary>
    /// Null for an item of whatever kind, so callers must handle having no such weapon.
    /// </summary>
    public InvenItemClient? EthosSkillEquipWeapon => null;

    public sealed partial class PolishingInformation
    {
        public void ValidateOptionIndices() { }
    }

    public void SetEthosAttachment(EthosAttachment attachment) { }

    public bool CanSelectEthosSkill() => false;
}
