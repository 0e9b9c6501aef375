using Engine;

/// <summary>Holds what the play screen says of the player and the party.</summary>
[PlainTemplate(false)]
public class UI_BattleStatus : UIBase
{
    public UI_PlayerStatus m_uiPlayerStatus;
    public UI_PlayerStatusPartyRanking m_uiPlayerStatusPartyRanking;
    public UI_PartyStatus m_uiPartyStatus;

    public UI_PlayerStatus UIPlayerStatus => m_uiPlayerStatus;
    public UI_PlayerStatusPartyRanking UIPlayerStatusPartyRanking => m_uiPlayerStatusPartyRanking;
    public UI_PartyStatus UIPartyStatus => m_uiPartyStatus;
}
