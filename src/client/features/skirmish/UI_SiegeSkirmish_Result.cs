/*
 * Closes a skirmish on the screen: a banner first, then the window with the player's figures,
 * reward and ranking. SiegeSkirmishPlayResult picks the banner and passes it a callback, which
 * closes the banners and opens UI_SiegeSkirmish_Reward with the same packet. There UpdateView
 * builds one ranked list that serves both the player's own figures and the scroll rows. The realm
 * scores come from SiegeSkirmishManager and not from the packet, so the manager must still hold
 * them then.
 */
using Engine;

/// <summary>The banners of a skirmish: it begins, and how it has ended.</summary>
[PlainTemplate(false)]
public sealed class UI_SiegeSkirmish_Result : UIBase, IBanner
{
    private const float DELAY_TIME = 3;

    public BattleBanner m_StartEffect, m_Victory, m_Defeat, m_Draw;

    public void ShowStartEffect() => m_StartEffect.Show(DELAY_TIME, Close);

    /// <summary>What there is to read follows when the banner has gone.</summary>
    public void SiegeSkirmishPlayResult(SC_SiegeSkirmishPlayResult packet)
    {
        var screens = UIManager.instance;
        screens.Delete<UI_GameResult_Popup>();
        // A reward window left open is removed, so that the one opened after the banner is filled
        // from this packet.
        screens.Delete<UI_SiegeSkirmish_Reward>();
        // All four are switched off first, since the start banner or an earlier outcome may still
        // be on.
        foreach (var banner in new[] { m_StartEffect, m_Victory, m_Defeat, m_Draw })
            banner.Owner.Active = false;
        // NONE is tested first because it stands for a draw. If TARSK has won, a player of TARSK
        // sees victory and one of HOLLIN defeat.
        var outcome = packet.winRealm == E_REALM.NONE ? m_Draw : packet.winRealm == SceneDataTable.SelectedRealm ? m_Victory : m_Defeat;
        outcome.Show(DELAY_TIME, () =>
        {
            Close();
            screens.GetOrNewAsync<UI_SiegeSkirmish_Reward>((_, screen) => ((UI_SiegeSkirmish_Reward)screen).UpdateView(packet));
        });
    }
}

/// <summary>What the player has done in the skirmish, what he gets, and everybody's place. It leads out.</summary>
[PlainTemplate(false)]
public sealed class UI_SiegeSkirmish_Reward : UIPopup, IHasDeadline, INotice
{
    private const int TopRanks = 3;

    public SceneObject m_BGTarsk, m_BGHollin, m_TextTarsk, m_TextHollin, m_Victroy, m_Defeat, m_Draw, m_TopRank;
    public Label m_Rank, m_CharTitle, m_CharLevel, m_CharName, m_Scroe, m_KillCount, m_ControllalbeObjDestroyCount, m_TowerDestroyCount, m_MineralCount;
    public Image m_JopImage;

    /// <summary>Of Tarsk and of Hollin.</summary>
    public Label[] m_RealmScores = [];
    public RewardPanel m_RewardPanel;
    public UI_ScrollViewTemplate m_ScrollViewTemplate;

    public void UpdateView(SC_SiegeSkirmishPlayResult resultPacket)
    {
        // Without a selected character nothing is filled in, since the own rank and the portrait
        // both need one.
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
            return;

        var (realm, winner) = (SceneDataTable.SelectedRealm, resultPacket.winRealm);
        (m_BGTarsk.Active, m_BGHollin.Active) = (m_TextTarsk.Active, m_TextHollin.Active) = (realm == E_REALM.TARSK, realm == E_REALM.HOLLIN);
        (m_Victroy.Active, m_Defeat.Active, m_Draw.Active) = (winner == realm, winner != realm && winner != E_REALM.NONE, winner == E_REALM.NONE);

        (m_RealmScores[0].Text, m_RealmScores[1].Text) = ($"{SiegeSkirmishManager.instance.TarskScore:n0}", $"{SiegeSkirmishManager.instance.HollinScore:n0}");

        // The sort is stable, so equal scores keep the packet's order and still get different
        // ranks: 50, 50 and 30 become 1, 2 and 3.
        var ranking = resultPacket.playerContextList.OrderByDescending(static player => player.playScore)
            .Select(static (player, index) => new UI_SiegeSkirmishRewardRankScrollItem.ScrollItemData(index + 1, player)).ToList();
        // Null when the player is not in the list; the lines below must cope with that.
        var own = ranking.Find(entry => entry.PlayerInfo.charNo == (ulong)character.CharacterNumber);
        m_Rank.Text = own is null ? "-" : $"{own.Rank}";
        // Comparing a missing rank gives false, so the mark shows for ranks 1 to 3 and stays off
        // for a player without a row.
        m_TopRank.Active = own?.Rank <= TopRanks;
        ShowCharacter(character);
        var figures = own?.PlayerInfo ?? default;
        (m_Scroe.Text, m_KillCount.Text, m_ControllalbeObjDestroyCount.Text) = ($"{figures.playScore:n0}", $"{figures.killCountPlayer:n0}", $"{figures.killCountSiegeWeapon:n0}");
        (m_TowerDestroyCount.Text, m_MineralCount.Text) = ($"{figures.killCountSiegeTower:n0}", $"{figures.killCountMineral:n0}");

        // Without a rule or a matching reward the panel is left untouched.
        if (SiegeSkirmishManager.instance.SelectRuleData?.RewardOf(realm, winner) is { } reward)
            m_RewardPanel.ShowRuleReward(reward.Type, reward.RefIndex, reward.Amount);
        m_ScrollViewTemplate.SetData(ranking);
    }

    /// <summary>It stays open should a fight keep him.</summary>
    public void OnClickExit() => SceneManager.CancelMatchingFirst(static () => SiegeSkirmishManager.instance.ExitSiegeSkirmish(null));

    /// <summary>
    /// Back acts as the exit button does.
    /// </summary>
    public override bool OnDownBackButton()
    {
        OnClickExit();
        return true;
    }

    private void ShowCharacter(CharacterObjectData character)
    {
        m_JopImage.Sprite = UtilCode.GetIconByCharacterClassEmblem(character.CharacterTableIndex);
        var title = CharacterTitleDataTable.instance.GetCharacterTitleNameByIndex(character.TitleIndex, color: true);
        // An empty title hides its whole object and not just the text.
        m_CharTitle.Owner.Active = title != "";
        (m_CharTitle.Text, m_CharLevel.Text, m_CharName.Text) = (title, $"Lv{character.Level}", character.CharacterNick);
    }
}

public sealed class UI_SiegeSkirmishRewardRankScrollItem : RealmFighterRow
{
    public Label m_Scroe, m_KillCount, m_ControllalbeObjDestroyCount, m_TowerDestroyCount, m_MineralCount;

    public sealed record ScrollItemData(int Rank, SiegeSkirmishPlayerInfo PlayerInfo);

    public override void UpdateView(object? data, bool isSelected)
    {
        // Data of another type leaves the row unchanged.
        if (data is not ScrollItemData(var rank, var player))
            return;
        ShowFighter(rank, (int)player.charIndex, player.charNick);
        // The second argument tells whether this row is the player's own; the number is cast
        // because the packet holds it in another integer type.
        ShowRealm(player.realm, CharacterManager.instance.IsPlayerNumber((long)player.charNo));
        (m_Scroe.Text, m_KillCount.Text) = ($"{player.playScore:n0}", $"{player.killCountPlayer:n0}");
        (m_ControllalbeObjDestroyCount.Text, m_TowerDestroyCount.Text, m_MineralCount.Text) =
            ($"{player.killCountSiegeWeapon:n0}", $"{player.killCountSiegeTower:n0}", $"{player.killCountMineral:n0}");
    }
}
