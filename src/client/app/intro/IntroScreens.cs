using System.Collections;
using Engine;

/// <summary>What the screens of the intro share: they are made without the UI manager, which does not exist yet.</summary>
public static class IntroScreens
{
    /// <summary>A new screen from the template of its class.</summary>
    public static T Make<T>(SceneObject parent) where T : Component
    {
        var template = Assets.Load<T>("Intro/" + typeof(T).Name);
        return template.Exists() ? template.Owner.Copy(parent).Get<T>()! : throw new FileNotFoundException($"there is no screen {typeof(T).Name}");
    }
}

/// <summary>A web request that the player waits for: given up after ten seconds of asking every tenth of one.</summary>
public sealed class IntroRequest(WebCall call) : IDisposable
{
    private const float PollInterval = 0.1f;
    private const float Limit = 10;

    public bool IsTimedOut { get; private set; }
    public bool Failed => IsTimedOut || call.Failed;
    public string Text => call.Text;

    /// <param name="eachPoll">Told how many seconds the last wait was counted for.</param>
    public IEnumerator Run(Action<float>? eachPoll = null)
    {
        call.Send();
        for (var elapsed = 0f; !call.IsDone;)
        {
            yield return Wait.Seconds(PollInterval);
            var waited = PollInterval + Clock.Delta;
            elapsed += waited;
            if (elapsed > Limit)
            {
                IsTimedOut = true;
                call.Abort();
                yield break;
            }
            eachPoll?.Invoke(waited);
        }
        if (call.Failed)
            Debug.Log($"{call.Address}: {call.Error}");
    }

    public void Dispose() => call.Dispose();
}
