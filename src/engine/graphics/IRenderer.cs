namespace Engine;

/// <summary>Turns draw lists into pixels, in the order of the calls.</summary>
public interface IRenderer
{
    /// <summary>False without a window: there is no need to prepare what nobody will see.</summary>
    bool Draws { get; }

    /// <summary>How often it has told the graphics card to draw something of the world, since the frame began.</summary>
    int DrawCalls => 0;

    /// <summary>Draws a scene as one camera sees it.</summary>
    void DrawWorld(View view, DrawList scene, Daylight light);

    /// <summary>
    /// Draws a canvas. The buffer stays on the graphics card: handing in an unchanged one again costs its draw calls only.
    /// </summary>
    void DrawQuads(QuadBuffer quads, in QuadPass pass);

    /// <summary>Targets can hold colours that are brighter than white.</summary>
    bool DrawsBright => false;

    /// <summary>There is power to spare for smooth edges: a picture that was not drawn to the screen gets them by a pass of its own.</summary>
    bool SmoothsEdges => false;

    /// <summary>Fills a target with what a pass makes of a picture.</summary>
    void DrawPass(PassMaterial material, int pass, Texture source, in PassTarget target) { }
}
