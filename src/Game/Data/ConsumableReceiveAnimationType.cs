/*
 * Four values numbered from 0; inserting one renumbers those after it.
 */
namespace Game.Runtime.Data;

public enum ConsumableReceiveAnimationType { Coin, Crystal, Energy, Boosters }
