public partial class ReturnController
{
    public enum TransportModes
    {
        /// <summary>To the camp.</summary>
        Return = 0,

        /// <summary>To an ally who called for help.</summary>
        Support = 1,
    }

    /// <summary>Whether the character may leave in that way now.</summary>
    public bool GetAvaliable(TransportModes mode) => true;
}
