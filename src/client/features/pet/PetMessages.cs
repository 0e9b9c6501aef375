public sealed partial class SC_PetGrowLv() : Packet(CSID.SC_PetGrowLv)
{
    public E_RESULT eResult;
    public int itemSerialMain;
    public int lv;
    public long exp;
    public long remainCoin;
    public ItemSnRemainStackCount[] itemMaterialArr = [];
}
