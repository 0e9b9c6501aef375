using Engine;

public static class ComponentExtensions
{
    extension(Component component)
    {
        /// <summary>Its object's place on the canvas; missing on one that stands in the world.</summary>
        public Box? rectTransform => component.Owner.Placement as Box;
    }
}
