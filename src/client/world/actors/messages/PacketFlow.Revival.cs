/*
 * Handles a revival from the player's request to the moment a character stands up again.
 * Send_CharacterResurrect takes a packet lock and sends the chosen cost and place;
 * Recv_CharacterResurrect releases the lock and settles the currency. The revival itself arrives
 * separately in Recv_HN_CharacterResurrectHost, for the player and for others alike, which
 * restores health, refreshes effects and places the character. Changes of the revival cooldown and
 * battlefield context are passed on here too.
 */
using Engine;

// The request pays for a revival; the host then tells everybody of it.
public static partial class PacketFlow
{
    public static void Send_CharacterResurrect(ResurrectCostType costType, ResurrectPos pos, int itemSerial, int userCash)
    {
        // The lock taken here is released by Recv_CharacterResurrect. Without a packet nothing is
        // sent.
        if (LockAndNewPacket<CS_CharacterResurrect>() is not { } request)
            return;

        request.costType = costType;
        request.pos = pos;
        request.itemSerial = itemSerial;
        request.reqUseUserCash = userCash;
        NetworkManager.instance.SendToGameServer(request);
    }

    public static void Recv_CharacterResurrect(SC_CharacterResurrect reply)
    {
        // Released whatever the result, so that a refused player can ask again.
        PacketLock<CS_CharacterResurrect>.Unlock();
        OnSCCharacterResurrect.RaiseEach(reply.result);
        if (reply.result == E_RESULT.SUCCESSED)
        {
            // The reply carries remaining balances, so they are set rather than subtracted.
            UserDataStorage.AccountInfo.Value.UpdateCurrency(
                new(CurrencyType.CharacterCash, UpdateMethodTypes.Set, reply.remainCharCash),
                new(CurrencyType.UserCashPaid, UpdateMethodTypes.Set, reply.remainUserCash),
                new(CurrencyType.UserCashFree, UpdateMethodTypes.Set, reply.remainUserCashBonus));
        }
        else if (SceneManager.instance.IsArenaColosseumScene())
        {
            ShowRefusedArenaRevival(reply.result);
        }
    }

    public static void Recv_HN_CharacterResurrectHost(SC_CharacterResurrectHost notice)
    {
        if (!TryGetCharacter(notice.charNo, out var character))
            return;

        if (character.IsPlayer())
        {
            // The player's revival runs through the scene manager; for other characters the
            // cooldowns, state and health are set right here.
            SceneManager.instance.OnReviveCharacter((int)notice.currentHP);
        }
        else
        {
            character.Controllers.ActiveSkillController.InitSkillCoolDownTime();
            character.SetAiState(AIStateTypes.Respawn);
            character.LivingData.Health.Value = notice.currentHP;
        }
        character.UpdateEquipEffect();
        character.UpdateStateEffect();
        PlaceRevived(character, notice.currentPos, isInCamp: notice.isRegionCleared);
        if (!character.IsPlayer())
            return;

        // Raised after PlaceRevived, so listeners find the player at his new place.
        OnSCPlayerResurrectHost.RaiseEach();
        // The host no longer knows the area, and the player may not cross a border to report it,
        // so the current one is sent again. This needs the new position to be set already.
        if (notice.isRegionCleared)
            AreaManager.instance.AreaEntrance.ResendCurrentAreaToServer();
    }

    public static void Recv_CharacterResurrectCooltimeChanged(SC_CharacterResurrectCooltimeChanged notice)
    {
        // Converts milliseconds to the seconds that SetRevivalInfo is given: 30000 becomes 30.
        if (CharacterManager.instance.Player is var player && player.Exists())
            player.SetRevivalInfo(ConflictManager.instance.IsPlayerInConflictArea(), notice.revivalCooltime * 0.001f, false);
    }

    public static void Recv_SC_CharacterContextInfo(SC_CharacterContextInfo notice)
    {
        if (notice is { type: E_MAP_TYPE.BATTLE_FIELD, contextBattleField: { } context })
            BattleFieldManager.instance.OnCharacterContextInfo(context);
    }

    /// <summary>Where no area leads to a camp, as in a siege, who stands up in one looks where those who arrive there look.</summary>
    private static void PlaceRevived(CharacterObject character, Pos3D position, bool isInCamp)
    {
        var (controller, map) = (character.Controllers.BController, MapObjectManager.instance);
        // The search for a revive point starts from the character, so he is moved before it, still
        // without a direction.
        controller.API_SetPosition(position.ToVector3());
        var revivePoint = map.GetNearestReviveData(character);
        // A start position stands in only for a revival in camp and only if no revive point was
        // found. Elsewhere the character keeps the way he faces.
        if (isInCamp)
            revivePoint ??= map.GetNearestStartPosData(position.ToVector3());
        if (revivePoint is null)
            return;

        controller.API_SetPosition(position.ToVector3(), revivePoint.Angle);
        if (character.IsPlayer() && CameraController.instance.Exists())
            CameraController.instance.SetOnCameraToBackward(true);
    }

    private static void ShowRefusedArenaRevival(E_RESULT result)
    {
        // A cooldown refusal just refreshes the buttons of the result popup, and does nothing if
        // that is not open; other results show their code in a message box.
        if (result != E_RESULT.FAILED_ARENA_RESURRECT_COOLDOWN_TIME)
            UI_BMessageBox.Show(TextDataTable.instance.GetText(TextEnum.MSG_COMMON_08), $"Error Code : {result}");
        else if (TryGetScreen<UI_GameResult_Popup>(out var popup))
            popup.UpdateReviveButtons();
    }
}
