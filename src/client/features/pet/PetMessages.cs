public sealed class SC_PetGrowLv() : Packet(CSID.SC_PetGrowLv)
{
    public E_RESULT eResult;
    public int itemSerialMain;
    public int lv;
    public long exp;
    public long remainCoin;
    public ItemSnRemainStackCount[] itemMaterialArr = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref itemSerialMain);
        se.Serialize(ref lv);
        se.Serialize(ref exp);
        se.Serialize(ref remainCoin);
        se.SerializeVector(ref itemMaterialArr);
    }
}
