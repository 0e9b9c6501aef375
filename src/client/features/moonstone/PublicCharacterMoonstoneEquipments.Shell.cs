public sealed partial class PublicCharacterMoonstoneEquipments : AbstractMoonstoneEquipments
{
    /// <summary>
    /// The body reads neither argument, so null slots pass here.
    /// </summary>
    public PublicCharacterMoonstoneEquipments(long characterNumber, MoonstoneSlotPublicInfo[] slots) { }
}
