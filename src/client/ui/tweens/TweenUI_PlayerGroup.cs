using System.Collections;
using Engine;

/// <summary>Opens all players below it together, waits for the longest, and closes them: again and again, or once.</summary>
[Addition]
public sealed class TweenUI_PlayerGroup : BComponent
{
    private TweenUI_Player[] players = [];

    public bool loop = true;

    /// <summary>Seconds that it waits longer, or less long.</summary>
    public float lengthOffset;
    public Signal OnCompleteEvent = new();

    public void Play() => StartRoutine(CO_Play());

    protected override void WhenCreated() => players = Owner.GetAllBelow<TweenUI_Player>();

    private IEnumerator CO_Play()
    {
        var length = 0f;
        foreach (var player in players)
            length = MathF.Max(length, player.Length);

        do
        {
            foreach (var player in players)
                player.PlayOpen();
            yield return Wait.Seconds(length + lengthOffset);
            foreach (var player in players)
                player.PlayClose();
            OnCompleteEvent.Raise();
        }
        while (loop);
    }
}
