/// <summary>
/// Carries the request to enchant a soul item and the server's answer, which holds the new level
/// and what is left of coin, material and scroll. Neither message writes field names: SerializeBody
/// handles the fields one after another, so their order and types are the format and must match the
/// server's. A field that is added, moved or retyped shifts all that follow it. The fields go by
/// ref, so the same body can fill them when a message is read.
/// </summary>
public sealed class CS_SoulItemEnchant() : Packet(CSID.CS_SoulItemEnchant)
{
    public int itemSerial;
    public int nextEnchantLevel;
    public int materialItemSerial;
    public int materialItemCount;
    public bool isUseScroll;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref itemSerial);
        se.Serialize(ref nextEnchantLevel);
        se.Serialize(ref materialItemSerial);
        se.Serialize(ref materialItemCount);
        se.Serialize(ref isUseScroll);
    }
}

public sealed class SC_SoulItemEnchant() : Packet(CSID.SC_SoulItemEnchant)
{
    public E_RESULT result;
    public bool isSuccessEnchant;
    public bool isDeleteTargetItem;
    public int itemSerial;
    public int newEnchantLevel;
    public long remainCoin;
    public int materialItemSerial;
    public int materialItemRemainCount;
    public int scrollItemSerial;
    public int scrollItemRemainCount;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref isSuccessEnchant);
        se.Serialize(ref isDeleteTargetItem);
        se.Serialize(ref itemSerial);
        se.Serialize(ref newEnchantLevel);
        se.Serialize(ref remainCoin);
        se.Serialize(ref materialItemSerial);
        se.Serialize(ref materialItemRemainCount);
        se.Serialize(ref scrollItemSerial);
        se.Serialize(ref scrollItemRemainCount);
    }
}
