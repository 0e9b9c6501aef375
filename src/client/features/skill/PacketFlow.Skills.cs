// Skill points and skill options. The purse and the bag change before the screens hear of a reply.
public static partial class PacketFlow
{
    /// <summary>
    /// The count travels as a short, so point must not exceed 32767. The request type is also the
    /// key of the lock that the reply handler releases.
    /// </summary>
    public static void CS_CharacterSkillPointBuy(int point, int userCash) =>
        LockAndSend(new CS_CharacterSkillPointBuy { buyPoint = (short)point, reqUseUserCash = userCash });

    public static void SC_CharacterSkillPointBuy(SC_CharacterSkillPointBuy reply)
    {
        // Released before the result is read, so a refused purchase frees the request as well. The
        // type must be that of the request, not of the reply.
        PacketLock<CS_CharacterSkillPointBuy>.Unlock();
        if (reply.result == E_RESULT.SUCCESSED)
            CharacterManager.instance.OnSC_CharacterSkillPointBuy(reply);
        else
            SkillLooks.ShowUnlessBusy(TextEnum.MESSAGE_PacketFlow_10.Text() + reply.result);
    }

    /// <summary>
    /// Releases no lock, since no request in this class body is paired with it.
    /// </summary>
    public static void SC_SkillOptionInit(SC_SkillOptionInit notice) => CharacterManager.instance.OnSC_SkillOptionInit(notice);

    public static void CS_SkillOptionOpen(E_SKILL_WORK_TYPE skillWorkType, int skillIndex, int skillLevelIndex, int skillOptionDataIndex) => LockAndSend(new CS_SkillOptionOpen
    {
        skillOptionInfo = new() { workType = skillWorkType, skillIndex = skillIndex, skillLevelIndex = skillLevelIndex, skillOptionIndex = skillOptionDataIndex },
    });

    public static void SC_SkillOptionOpen(SC_SkillOptionOpen reply)
    {
        PacketLock<CS_SkillOptionOpen>.Unlock();
        // The result is not checked here; a refusal reaches the character manager too.
        CharacterManager.instance.OnSC_SkillOptionOpen(reply);
    }

    public static void CS_SkillOptionReset(E_SKILL_WORK_TYPE skillWorkType, int skillIndex, int skillLevelIndex, int skillOptionDataIndex, int materialItemSerial) => LockAndSend(new CS_SkillOptionReset
    {
        skillOptionInfo = new() { workType = skillWorkType, skillIndex = skillIndex, skillLevelIndex = skillLevelIndex, skillOptionIndex = skillOptionDataIndex },
        itemSerialMaterial = materialItemSerial,
    });

    public static void SC_SkillOptionReset(SC_SkillOptionReset reply)
    {
        PacketLock<CS_SkillOptionReset>.Unlock();
        // Coin and bag change only on success, but the character manager is called either way and
        // has to read the result itself. It comes last so that what it triggers sees the new
        // balance and stacks.
        ApplySkillOptionCost(reply.result, reply.retCoin, bag => bag.OnSC_SkillOptionReset(reply));
        CharacterManager.instance.OnSC_SkillOptionReset(reply);
    }

    /// <summary>
    /// nextSlotLevel is the level to reach, not a number of steps, and it is sent as the caller
    /// gives it.
    /// </summary>
    public static void CS_SkillOptionSpecializeGrowUp(int skillIndex, int skillOptionIndex, int nextSlotLevel) =>
        LockAndSend(new CS_SkillOptionSpecializeGrowUp { skillIndex = skillIndex, skillOptionIndex = skillOptionIndex, nextSlotLevel = nextSlotLevel });

    public static void SC_SkillOptionSpecializeGrowUp(SC_SkillOptionSpecializeGrowUp reply)
    {
        PacketLock<CS_SkillOptionSpecializeGrowUp>.Unlock();
        ApplySkillOptionCost(reply.result, reply.remainCoin, bag => bag.SetUseItemResults(reply.useItems));
        CharacterManager.instance.OnSC_SkillOptionSpecializeGrowUp(reply);
    }

    public static void CS_SkillOptionSpecializeChange(int skillIndex, int skillOptionIndex) =>
        LockAndSend(new CS_SkillOptionSpecializeChange { skillIndex = skillIndex, skillOptionIndex = skillOptionIndex });

    public static void SC_SkillOptionSpecializeChange(SC_SkillOptionSpecializeChange reply)
    {
        PacketLock<CS_SkillOptionSpecializeChange>.Unlock();
        // This reply carries a single used item, so it is wrapped in a list to go through the same
        // bag method as a growth reply.
        ApplySkillOptionCost(reply.result, reply.remainCoin, bag => bag.SetUseItemResults([reply.useItem]));
        CharacterManager.instance.OnSC_SkillOptionSpecializeChange(reply);
    }

    /// <summary>
    /// The shared cost step of reset, growth and change. The gold is the balance that the server
    /// reports, not the price: if 1000 was held and the reply says 700, 700 is set and nothing is
    /// subtracted here.
    /// </summary>
    private static void ApplySkillOptionCost(E_RESULT result, long gold, Action<InvenItemInformation> setStacks)
    {
        if (result != E_RESULT.SUCCESSED)
            return;

        UserDataStorage.AccountInfo.Value.SetCurrencies((CurrencyType.Gold, gold));
        setStacks(UserDataStorage.ItemInventoryInfo.Value);
        // Raised after setStacks, so that listeners to the inventory read the new stacks.
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
    }
}
