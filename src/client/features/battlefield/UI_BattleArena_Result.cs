using Engine;

/// <summary>Won, lost or drawn; it goes by itself.</summary>
[PlainTemplate(false)]
public sealed class UI_BattleArena_Result : UIPopupTweenSeq, IHasDeadline
{
    private float m_delay = 2.6f;

    /// <summary>By <see cref="E_ARENA_MATCH_RESULT"/>, without the first.</summary>
    public SceneObject[] m_resultRoots = [];

    public override bool Instant => true;

    public void SetWin(E_ARENA_MATCH_RESULT arenaMatchResult) => m_resultRoots.ShowOnly((int)arenaMatchResult - 1);

    public void SetDelay(float delay) => m_delay = delay;

    protected override void OnOpen()
    {
        base.OnOpen();
        Close(m_delay);
    }
}
