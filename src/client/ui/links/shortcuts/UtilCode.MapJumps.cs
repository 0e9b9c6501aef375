/*
 * Brings the player to the zones of a goal. ShowOpenMapMessageBox is the way in: it shows the
 * zones at once when the player is already in the right scene, and otherwise lets AskToJump ask
 * before travelling. A confirmed jump ends in LoadFieldBySceneID, which waits for the scene and
 * then calls ShowMinimap.
 */
using Engine;

// The zones of a goal on the field map, after a move to their map if need be.
public static partial class UtilCode
{
    public static void ShowOpenMapMessageBox(int RefMapIndex, int[] RefZoneIndexList)
    {
        var current = SceneManager.instance.CurrentScene;
        if (RefMapIndex < 1)
        {
            UI_BMessageBox.Show(TextEnum.msg_shortcut10);
        }
        else if (current?.SceneID == RefMapIndex)
        {
            HideRelativeWindows();
            ShowMinimap(RefZoneIndexList);
        }
        else if (current is not null && SceneDataTable.instance.Get(RefMapIndex) is { } scene && CharacterManager.instance.Player is var player && player.Exists()
            && scene.IsOpenFor(player.Realm))
        {
            // Reached only with a known scene, an existing player and a map open to the player's
            // realm; otherwise nothing happens.
            AskToJump(scene, RefZoneIndexList);
        }
    }

    public static void LoadFieldBySceneID(int RefMapIndex, int[] RefZoneIndexList)
    {
        var onLoaded = SceneManager.instance.OnSceneLoaded;
        GameApp.LoadFieldBySceneID(RefMapIndex, E_FIELD_JOIN_TYPE.REALM);
        onLoaded.Add(ShowZones);

        void ShowZones(SceneData scene)
        {
            // Taken off on the first load, whichever scene it brings, so that a later visit to the
            // map does not bring up these zones.
            onLoaded.Remove(ShowZones);
            if (scene.SceneID == RefMapIndex)
                ShowMinimap(RefZoneIndexList);
        }
    }

    public static void HideRelativeWindows()
    {
        if (UIManager.instance.Get<UI_Achieve>().Exists() || UIManager.instance.Get<UI_Mission>().Exists())
            PageStack.BackTo(1);
    }

    public static void ShowMinimap(int[] RefZoneIndexList)
    {
        // Both [] and [0] count as no zones, while [0, 5] opens the map.
        if (RefZoneIndexList is not ([] or [0]))
            UI_FieldMap_Popup.Show(map => map.DrawZoneIndexList(RefZoneIndexList));
    }

    private static void AskToJump(SceneData scene, int[] zones)
    {
        if (SceneManager.instance.CheckPlayerBattleMode())
            return;

        var texts = TextDataTable.instance;
        UI_BMessageBox.ShowOkCancel(texts.GetText(TextEnum.PVP_OK), texts.GetTextFormat(TextEnum.MESSAGE_UtilCode_Game_09, scene.SceneName)).OnOK = () => SceneManager.CancelMatchingFirst(() =>
        {
            if (!SceneManager.instance.IsFieldScene())
            {
                LoadFieldBySceneID(scene.SceneID, zones);
                return;
            }

            // Set before the request goes out; the load starts from this callback.
            PacketFlow.OnLeaveFieldComplete = () => LoadFieldBySceneID(scene.SceneID, zones);
            PacketFlow.Send_PN_DisconnectHost();
        });
    }
}
