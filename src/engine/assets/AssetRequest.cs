namespace Engine;

/// <summary>An asset being loaded beside the frames; a routine may yield it.</summary>
public sealed class AssetRequest : Operation
{
    private readonly Action<object?>? done;
    private readonly Intent intent = Intent.Current;
    private bool isDone;

    internal AssetRequest(Type type, ContentFile? file, AssetKind? kind, Action<object?>? done)
    {
        Type = type;
        File = file;
        Kind = kind;
        this.done = done;
    }

    public override bool IsDone => isDone;

    /// <summary>The asset; null until it is there, and when there is none.</summary>
    public object? Result { get; private set; }

    internal Type Type { get; }
    internal ContentFile? File { get; }
    internal AssetKind? Kind { get; }

    internal void Finish(object? result)
    {
        Result = result;
        isDone = true;
        using var scope = intent.Resume();
        try
        {
            done?.Invoke(result);
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }
}
