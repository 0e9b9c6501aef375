using Engine;

public static partial class UtilCode
{
    /// <summary>For tools that make scenes and pictures.</summary>
    public static class Editor
    {
        public static void ClearScene()
        {
            while (Scenes.RootObjects.Count > 0)
                Scenes.RootObjects[0].DestroyNow();
        }

        /// <summary>The side of a square texture with room for a picture and an edge; 0 for one that is too large.</summary>
        public static int CalcMaxTextureSize(int width, int height)
        {
            for (var size = 32; size <= 1024; size *= 2)
            {
                if (size > Math.Max(width, height))
                    return size;
            }
            return 0;
        }
    }
}
