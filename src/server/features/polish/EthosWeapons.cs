/*
 * Puts weapons into the sockets of an ethos weapon, takes them out, and counts them when a Loadout
 * is filled. Attach and Detach check the request and write through SetSocket, which changes the
 * bag's socket record and returns the one sent in the reply. AddSockets later reads that record
 * for the worn weapon.
 */
using static E_RESULT;

namespace Server;

/// <summary>Weapons in the sockets of an ethos weapon give it a share of their stats, and one of them its skill.</summary>
internal sealed class EthosWeapons : GrowthFeature
{
    protected override void Register()
    {
        On<CS_ItemEthosAttach, SC_ItemEthosAttach>(Attach);
        On<CS_ItemEthosDetach, SC_ItemEthosDetach>(Detach);

        // After the bag, and before what is worn.
        WhenInGame(SendAll, order: -1);
        Fills<Loadout>(AddSockets);
    }

    private static void SendAll(Player player) => player.Send(new SC_ItemEthosAttachment { charNo = player.Character.Number, ethosAttachmentArr = [.. BagOf(player).EthosSockets] });

    private static EthosAttachment SetSocket(Player player, EthosSocketRequest request, int weapon)
    {
        // The socket index must be checked before this call, as it is used on the array directly.
        // Attach compares it with the socket count, and Detach relies on IsInSocket.
        var record = BagOf(player).SocketsOf(request.itemSerialMain);
        record.socketItems[request.socketIndex] = weapon;
        // Emptying a socket passes 0 and leaves the chosen socket as it was.
        if (request.isSetSkill && weapon != 0)
            record.selectedSocketIdx = request.socketIndex;
        return BagOf(player).Update(record);
    }

    /// <summary>
    /// Serial 0 is refused because an empty socket holds 0 and would match. An index outside the
    /// array also reads as 0, so it fails without an exception.
    /// </summary>
    private static bool IsInSocket(Player player, EthosSocketRequest request) =>
        request.itemSerialMaterial != 0 && BagOf(player).SocketsOf(request.itemSerialMain).socketItems.ElementAtOrDefault(request.socketIndex) == request.itemSerialMaterial;

    private E_RESULT Attach(Player player, CS_ItemEthosAttach request)
    {
        if (Find(player, request.itemSerialMain) is not { IsEthosWeapon: true, Expires: false } ethos)
            return FAILED_NOT_EXIST_ITEM;
        // The number of sockets depends on the weapon's OverLevel. With 2 sockets the indexes 0
        // and 1 pass.
        if (request.socketIndex >= ItemGrowInfo_EthosEquip.SocketCount(Tables.Config(ItemGrowInfo_EthosEquip.SocketCountsKey).IntArrayValue, ethos.OverLevel))
            return FAILED_WRONG_INPUT1;

        // This is the answer when IsInSocket says no, as that branch sets none. TryFindMaterials
        // overwrites it with its own.
        var refusal = FAILED_NOT_EXIST_ITEM;
        // A request for the skill does not bring in a new weapon: the named one must already sit
        // in that socket. Otherwise it must be a material that fits.
        if (!(request.isSetSkill ? IsInSocket(player, request)
            : TryFindMaterials(player, ethos, [request.itemSerialMaterial], static (_, weapon) => ItemGrowInfo_EthosEquip.FitsSocket(weapon), out _, out refusal)))
        {
            return refusal;
        }

        var record = SetSocket(player, request, request.itemSerialMaterial);
        return Reply(player, new SC_ItemEthosAttach { result = SUCCESSED, itemSerialMain = ethos.Serial, itemSerialMaterial = request.itemSerialMaterial, ethosAttachment = record }, ethos.Serial);
    }

    private E_RESULT Detach(Player player, CS_ItemEthosDetach request)
    {
        if (!IsInSocket(player, request))
            return FAILED_NOT_EXIST_ITEM;

        var record = SetSocket(player, request, 0);
        return Reply(player, new SC_ItemEthosDetach
        {
            result = SUCCESSED,
            itemSerialMain = record.mainItemSe,
            itemSerialMaterial = request.itemSerialMaterial,
            ethosAttachment = record
        }, record.mainItemSe);
    }

    private void AddSockets(Character character, ref Loadout loadout)
    {
        // The first piece of worn gear is taken for the weapon, so the order of WornGear matters
        // here.
        var record = character.State<Bag>().SocketsOf(WornGear(character, loadout).First().itemSerial);
        World.Get<Equipment>().AddOptions(loadout.Status, character, record.socketItems, areInEthosWeapon: true);
        // Only the chosen socket gives a skill, while the options of all sockets were added above.
        if (Inventory.RowOf(character, record.socketItems.ElementAtOrDefault(record.selectedSocketIdx)) is { } weapon)
            loadout.Skills[Equipment.SkillLevelOf(weapon)] = E_SKILL_SLOT_POS.WEAPON_ACTIVE;
    }
}
