using Engine;

/// <summary>The banner with which a cut-scene presents a boss or a map.</summary>
[PlainTemplate(false)]
public sealed class UI_BossIntro : UIPopupTweenSeq
{
    public Label m_bossName;
    public Label m_bossNickName;

    public override bool Instant => true;

    public override void OnAwake()
    {
        base.OnAwake();
        SetBossName("", "");
    }

    /// <param name="bossNickName">The tables say "0" for none.</param>
    public void SetBossName(string bossName, string bossNickName) =>
        (m_bossName.Text, m_bossNickName.Text) = (bossName, bossNickName == "0" ? "" : bossNickName);
}
