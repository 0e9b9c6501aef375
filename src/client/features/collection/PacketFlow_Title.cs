using Engine;

/// <summary>The titles of characters: which ones they own, and which one they wear.</summary>
public static class PacketFlow_Title
{
    /// <summary>The number of the character, and the title that it wears now.</summary>
    public static XAction<long, int> OnTitleChanged { get; } = new();

    /// <summary>Also when a title that the character owns already lasts longer.</summary>
    public static XAction<int> OnTitleAcquire { get; } = new();

    /// <param name="index">0 takes the worn title off.</param>
    public static void CS_CharacterTitleChange(int index) => PacketFlow.LockAndSend(new CS_CharTitleChange { titleIndex = index });

    public static void SC_CharacterTitleList(SC_CharTitleList packet) => CharacterTitleDataTable.instance.UpdateInGameDatas(packet);

    public static void SC_CharacterTitleAcquire(SC_CharTitleAcquire packet)
    {
        var entry = packet.newTitle;
        if (CharacterTitleDataTable.instance.GetCharacterTitleDataByIndex(entry.titleIdx) is not { } title)
        {
            CrashReporter.instance.Log($"The title {entry.titleIdx} that was gained is in no table.");
            return;
        }

        var isNew = !title.InGameData.Enable;
        title.InGameData.Own(entry);
        if (isNew)
            AchieveManager.instance.FireCharacterTitleAlarm(title.IconAchieve, title.Name);
        OnTitleAcquire.DoEach(title.index);
    }

    public static void SC_CharacterTitleChange(SC_CharTitleChange packet)
    {
        PacketLock<CS_CharTitleChange>.Unlock();
        if (CharacterManager.instance.GetCharacterObjectDataByCharacterNumber(packet.charNo) is { } own)
            own.TitleIndex = packet.currTitleIndex;
        if (CharacterManager.instance.GetCharacterObject(packet.charNo) is var figure && figure.Exists() && figure.CharacterData is { } data)
            data.TitleIndex = packet.currTitleIndex;
        OnTitleChanged.DoEach(packet.charNo, packet.currTitleIndex);
    }
}
