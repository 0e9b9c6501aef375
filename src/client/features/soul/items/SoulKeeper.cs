/*
 * Leads the player to the NPC who strengthens soul items and opens that NPC's page on arrival.
 * Once the player agrees, Visit either starts the walk at once or first moves to a town open to
 * the player's realm and goes on when a scene has been joined. Without such a town or a keeper,
 * the journey ends there.
 */
using Engine;

/// <summary>The way to the keeper in the realm's town, who alone strengthens soul items and spheres.</summary>
public static class SoulKeeper
{
    private static SceneManager Scenes => SceneManager.instance;

    /// <summary>Asks first, as it takes the player off the page and perhaps to another map.</summary>
    public static void AskToVisit()
    {
        var box = UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.AWAKEN_SOUL_ITEM_MSG_76);
        box.OnOK = Visit;
        box.SetOkText(TextEnum.BOSS_MOVE);
    }

    private static void Visit()
    {
        if (Scenes.IsTownScene())
        {
            UIManager.instance.PageController.BackToFirst();
            GoToKeeper();
        }
        else if (SceneDataTable.instance.GetAll().Values.FirstOrDefault(static scene => scene.IsTown() && scene.IsOpenFor(FieldBossOpen.GetUserRealm())) is { } town)
        {
            // The player has already agreed in the message box, hence IsAgreed.
            Scenes.AskToMoveScene(town.SceneID, new() { IsAgreed = true }, static isOnWay =>
            {
                if (isOnWay)
                    Scenes.OnSceneJoinComplete.Add(OnArrived);
            });
        }
    }

    private static void OnArrived()
    {
        // Removed first, so that one journey leads to one walk and later scene changes do not
        // start another. The scene is checked again, as the one joined need not be a town.
        Scenes.OnSceneJoinComplete.Remove(OnArrived);
        if (Scenes.IsTownScene())
            GoToKeeper();
    }

    private static void GoToKeeper()
    {
        var keeper = NPCManager.instance.NPCObjectDic.Values.FirstOrDefault(static npc => npc.m_npcData.NpcGrowable == NPCData.NPC_GROWABLE.SoulItemGrowable);
        // If the tracing cannot start, neither the indicator nor the page follows.
        if (!keeper.Exists() || !FieldManager.instance.StartTracingStaticObject(keeper.Owner, 0))
            return;

        UI_MapChaseIndicator.Show(UI_MapChaseIndicator.TextType.Tracking);
        FieldManager.instance.OnTracingCompledEvent.Add(() => UIPage_AwakenSoulStrong_NPC.Open(keeper.m_npcData));
    }
}
