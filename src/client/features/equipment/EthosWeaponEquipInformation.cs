/// <summary>Which weapons sit in the sockets of a character's ethos weapons, and which of them gives the skill.</summary>
public sealed class EthosWeaponEquipInformation
{
    /// <summary>
    /// Lies outside the socket indices 0 to 3, so it can't be taken for a socket.
    /// </summary>
    public const int EMPTY_SELECTED_SKILL_INDEX = -1;

    /// <summary>
    /// One array shared as the answer for all unknown ethos weapons. Treat it as read-only: a write
    /// would show up in each of those answers.
    /// </summary>
    public static readonly int[] EMPTY_SLOT_INFO = CreateEmptySlotArray();

    private readonly Dictionary<int, int[]> m_EthosSlotInfos = [];
    private readonly Dictionary<int, int> m_EthosSkillSlotIndexInfos = [];
    /// <summary>
    /// The reverse of m_EthosSlotInfos, from weapon to ethos weapon. SetEthosWeaponAttachment and
    /// Clear keep the two in step.
    /// </summary>
    private readonly Dictionary<int, int> m_EquipedEthosInfos = [];

    public static int[] CreateEmptySlotArray() => new int[4];

    public void SetEthosWeaponAttachment(EthosAttachment attachment)
    {
        var ethos = attachment.mainItemSe;
        // Must run before the array is replaced, or weapons taken out would still point here.
        // Going from 11 and 12 to 12 alone, both links go and only 12 returns.
        foreach (var weapon in GetEthosWeaponSlotInfo(ethos))
            m_EquipedEthosInfos.Remove(weapon);

        // A new array each time, so the shared empty one is never written to.
        var sockets = m_EthosSlotInfos[ethos] = CreateEmptySlotArray();
        UtilCode.ArrayCopyAndClearRest(attachment.socketItems ?? [], sockets);
        foreach (var weapon in sockets.Where(InvenItemClient.IsValidSerial))
            m_EquipedEthosInfos[weapon] = ethos;
        m_EthosSkillSlotIndexInfos[ethos] = attachment.selectedSocketIdx;
    }

    /// <summary>
    /// Hands out the stored array itself, not a copy, so callers must not change it.
    /// </summary>
    public int[] GetEthosWeaponSlotInfo(int ethosWeaponSerial) => m_EthosSlotInfos.GetValueOrDefault(ethosWeaponSerial, EMPTY_SLOT_INFO);

    /// <summary>
    /// Gives 0 when the weapon sits in no ethos weapon.
    /// </summary>
    public int GetEquipedEthosWeaponSerial(int weaponSerial) => m_EquipedEthosInfos.GetValueOrDefault(weaponSerial);

    public int GetEquipedSkillSlot(int ethosWeaponSerial) => m_EthosSkillSlotIndexInfos.GetValueOrDefault(ethosWeaponSerial);

    public void Clear()
    {
        m_EthosSlotInfos.Clear();
        m_EthosSkillSlotIndexInfos.Clear();
        m_EquipedEthosInfos.Clear();
    }
}
