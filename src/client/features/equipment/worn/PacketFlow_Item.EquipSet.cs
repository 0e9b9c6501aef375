using Engine;

// Putting equipment on and taking it off. Nothing changes before the server's reply.
public static partial class PacketFlow_Item
{
    public static XAction OnPlayerEquipChanged { get; } = new();

    /// <summary>Called once, with the result of the next reply that is applied.</summary>
    public static Action<E_RESULT>? On_SC_CharacterEquipSet { get; set; }

    /// <param name="itemSerials">By slot; null sends what is worn, with its visibility switches.</param>
    public static void CS_CharacterEquipSet(CharacterObjectData character, int[]? itemSerials)
    {
        if (MovingController.IsPlayerCharacterFlying())
        {
            UI_BMessageBox.Show(TextEnum.WING_FLY_MESSAGE_05);
            return;
        }
        if (PacketLock<CS_CharacterEquipSet>.IsLock)
            return;

        PacketLock<CS_CharacterEquipSet>.Lock(useScreenLock: true);
        var preset = character.Equipments.Items.CreateEquipPreset();
        NetworkManager.instance.SendToGameServer(new CS_CharacterEquipSet
        {
            charNo = character.CharacterNumber,
            equipSetIdx = (byte)PresetHandler.CurrentPresetIndex,
            equipPreset = preset with { snArr = itemSerials ?? preset.snArr },
        });
    }

    public static void SC_CharacterEquipSet(SC_CharacterEquipSet reply) => SC_CharacterEquipSet(reply, isPresetChange: false);

    /// <param name="isPresetChange">A switch to another preset feeds its equipment through here, before that becomes the current one.</param>
    public static void SC_CharacterEquipSet(SC_CharacterEquipSet reply, bool isPresetChange)
    {
        PacketLock<CS_CharacterEquipSet>.Unlock();
        if (reply.eResult == E_RESULT.SUCCESSED)
        {
            PresetHandler.CacheEquipPreset(reply.equipSetIdx, reply.equipPreset);
            if (isPresetChange == (reply.equipSetIdx == PresetHandler.CurrentPresetIndex))
                return;
            ApplyEquipSet(reply, isPresetChange);
        }
        else
        {
            Debug.LogWarning($"SC_CharacterEquipSet failed: {reply.eResult}");
        }
        EquipDirectlyManager.instance.ValidateCandidates();
    }

    public static void SC_CharacterEquipSetHost(SC_CharacterEquipSetHost relay, bool isPresetChange)
    {
        CharacterManager.instance.OnSC_CharacterEquipSetHost(relay);
        if (!isPresetChange)
            RefreshController(relay.charNo);
    }

    private static void ApplyEquipSet(SC_CharacterEquipSet reply, bool isPresetChange)
    {
        UserDataStorage.ItemInventoryInfo.Value.SortForced = true;
        CharacterManager.instance.OnSC_CharacterEquipSet(reply);
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
        if (UIManager.instance.Get<UI_CharacterInfo>() is var screen && screen.Exists())
            screen.CloseComparePopups();
        if (!isPresetChange)
            RefreshController(reply.charNo);
        if (reply.charNo == CharacterManager.instance.SelectedCharacterNumber.Value)
            OnPlayerEquipChanged.DoEach();

        (var callback, On_SC_CharacterEquipSet) = (On_SC_CharacterEquipSet, null);
        callback?.Invoke(reply.eResult);
    }

    /// <summary>A weapon brings its own attacks.</summary>
    private static void RefreshController(long characterNumber)
    {
        if (CharacterManager.instance.GetCharacterObject(characterNumber) is var character && character.Exists())
            character.Controllers.BController.UpdateData(forceUpdateCooltime: false);
    }
}
