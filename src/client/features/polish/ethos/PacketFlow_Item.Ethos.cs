public static partial class PacketFlow_Item
{
    public static void CS_ItemEthosAttach(ItemGrowInfo_EthosEquip growth) => PacketFlow.LockAndSend(growth.CreateAttachPacket());

    /// <summary>
    /// For callers without a growth panel, such as the skill selector, which passes a weapon
    /// already socketed and sets useWeaponSkill.
    /// </summary>
    public static void CS_ItemEthosAttach(int ethosWeaponSerial, int attachedWeaponSerial, int slotIndex, bool useWeaponSkill) => PacketFlow.LockAndSend(
        new CS_ItemEthosAttach { itemSerialMain = ethosWeaponSerial, itemSerialMaterial = attachedWeaponSerial, socketIndex = (byte)slotIndex, isSetSkill = useWeaponSkill });

    public static void CS_ItemEthosDetach(ItemGrowInfo_EthosEquip growth) => PacketFlow.LockAndSend(growth.CreateDetachPacket());

    public static void SC_ItemEthosAttach(SC_ItemEthosAttach reply)
    {
        // A reply that is not accepted ends here, with the Store unchanged and no listener called.
        if (!Accepted<CS_ItemEthosAttach>(reply, reply.result))
            return;

        // The Store comes before the announcement, because listeners read the sockets from the
        // items and would otherwise draw the old state.
        Store.OnSC_ItemEthosAttach(reply);
        AnnounceEthosSockets(reply.itemSerialMain);
    }

    public static void SC_ItemEthosDetach(SC_ItemEthosDetach reply)
    {
        if (!Accepted<CS_ItemEthosDetach>(reply, reply.result))
            return;

        Store.OnSC_ItemEthosDetach(reply);
        AnnounceEthosSockets(reply.itemSerialMain);
    }

    /// <summary>The skills go first, as the action pad listens and draws them.</summary>
    private static void AnnounceEthosSockets(int serial)
    {
        // The controller data is refreshed only when the changed weapon is the one on the action
        // pad.
        if (UI_ActionSlotPad.EthosWeapon?.serial == serial)
            CharacterManager.instance.UpdateControllerData(Account.SelectedCharacterNumber, forceUpdateCooltime: false);
        // Serves attaching and detaching alike, so a listener has to find out from the items which
        // of the two happened.
        OnEthosEquip.DoEach(serial);
        NotifyStore();
    }
}
