namespace Engine;

/// <summary>A component that knows how much room its object needs; rows, columns and grids ask it.</summary>
public interface ISized
{
    float MinWidth => 0;
    float MinHeight => 0;
    float PreferredWidth { get; }
    float PreferredHeight { get; }
}
