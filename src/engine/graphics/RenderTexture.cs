namespace Engine;

/// <summary>A texture that a <see cref="View"/>, a canvas or a pass draws into.</summary>
/// <param name="isBright">Its colours may be brighter than white, where the graphics card can do that.</param>
/// <param name="hasDepth">Needed for views; passes can do without.</param>
public sealed class RenderTexture(int width, int height, bool isBright = false, bool hasDepth = true) : Texture(Math.Max(1, width), Math.Max(1, height))
{
    /// <summary>For so many frames one waits for its next use.</summary>
    private const int LongestRest = 10;

    private static readonly List<RenderTexture> Spare = [];
    private int returnedIn;

    public bool IsBright => isBright;
    public bool HasDepth => hasDepth;

    /// <summary>What a view left of the distance of each pixel, 0 near to 1 far, for passes to read.</summary>
    public Texture Depth => field ??= hasDepth ? new DepthTexture(this) : throw new InvalidOperationException("it was made without depth");

    /// <summary>Nothing shines through: a view has filled all of it.</summary>
    internal bool IsOpaque { get; set; }

    internal uint Frame { get; set; }
    internal uint DepthHandle { get; set; }

    /// <summary>One that nobody uses now, with any content. Give it back with <see cref="Return"/>.</summary>
    public static RenderTexture Borrow(int width, int height, bool isBright = false, bool hasDepth = false)
    {
        (width, height) = (Math.Max(1, width), Math.Max(1, height));
        for (var i = Spare.Count - 1; i >= 0; i--)
        {
            var spare = Spare[i];
            if (spare.Width != width || spare.Height != height || spare.IsBright != isBright || spare.HasDepth != hasDepth)
                continue;

            Spare.RemoveAt(i);
            return spare;
        }
        return new(width, height, isBright, hasDepth);
    }

    public void Return()
    {
        if (Spare.Contains(this))
            throw new InvalidOperationException("it was returned before");
        returnedIn = Clock.Frame;
        Spare.Add(this);
    }

    /// <summary>
    /// Frees what nobody borrows any more. While a window is dragged to another size each frame needs new ones, and the
    /// garbage collector knows nothing of the memory on the graphics card.
    /// </summary>
    internal static void FreeRested()
    {
        for (var i = Spare.Count - 1; i >= 0; i--)
        {
            if (Clock.Frame - Spare[i].returnedIn <= LongestRest)
                continue;

            Spare[i].Free();
            Spare.RemoveAt(i);
        }
    }

    internal static void DropSpare() => Spare.Clear();

    /// <summary>Gives its memory back at once, without a garbage collection. Whoever still draws into it begins with an empty one.</summary>
    public void Free()
    {
        Leftovers.Add(LeftoverKind.Frame, Frame);
        Leftovers.Add(LeftoverKind.Texture, Handle);
        (Frame, Handle, DepthHandle) = (0, 0, 0);
    }

    ~RenderTexture() => Leftovers.Add(LeftoverKind.Frame, Frame);
}

/// <summary>Lives in the frame of its target.</summary>
internal sealed class DepthTexture(RenderTexture target) : Texture(target.Width, target.Height)
{
    public RenderTexture Target => target;
}

/// <summary>A texture that the renderer owns.</summary>
internal sealed class RendererTexture : Texture
{
    public RendererTexture(int width, int height, uint handle) : base(width, height)
    {
        Handle = handle;
        GC.SuppressFinalize(this);
    }
}
