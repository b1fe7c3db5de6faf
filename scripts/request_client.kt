package com.terravo.app

import com.facebook.react.modules.network.OkHttpClientFactory
import com.facebook.react.modules.network.OkHttpClientProvider
import java.io.IOException
import java.net.SocketTimeoutException
import java.util.concurrent.TimeUnit
import okhttp3.Call
import okhttp3.Connection
import okhttp3.ConnectionPool
import okhttp3.EventListener
import okhttp3.Interceptor
import okhttp3.OkHttpClient
import okhttp3.Protocol
import okhttp3.RequestBody
import okhttp3.Response
import okhttp3.internal.closeQuietly
import okhttp3.internal.http2.ErrorCode
import okhttp3.internal.http2.StreamResetException
import okio.BufferedSink

/**
 * What all requests and pictures go through. React Native's own client waits for ever. When a lift or a tunnel has cut a
 * connection off without a word, five pictures that came through it keep all further ones waiting, and what shares it
 * fails for minutes.
 */
object RequestClient : OkHttpClientFactory {
  override fun createNewNetworkModuleClient(): OkHttpClient =
    OkHttpClientProvider.createClientBuilder()
      // Where a network leads to one of the server's addresses only, the next has its turn.
      .connectTimeout(8, TimeUnit.SECONDS)
      .readTimeout(60, TimeUnit.SECONDS)
      .writeTimeout(60, TimeUnit.SECONDS)
      // In a slow network the answer comes only after the pictures that are on their way: half as long, and they would fail.
      .pingInterval(20, TimeUnit.SECONDS)
      // Routers forget a connection that has been idle for long.
      .connectionPool(ConnectionPool(5, 30, TimeUnit.SECONDS))
      .eventListener(DropStale)
      .addInterceptor(SendOnce)
      .addNetworkInterceptor(KeepShortQueue)
      .build()
}

/**
 * What the system still has to send of a photo goes before the next sign of life. By itself it takes so much at a time that a
 * connection in a cellar would count as dead in the middle of each upload.
 */
private object KeepShortQueue : Interceptor {
  override fun intercept(chain: Interceptor.Chain): Response {
    chain.connection()?.socket()?.sendBufferSize = 256 * 1024
    return chain.proceed(chain.request())
  }
}

/**
 * Closes an idle connection that the server has closed already, so that OkHttp takes another one before it sends anything.
 * Many servers close after 5 s, while OkHttp itself only checks after 10 s (`RealConnection.isHealthy`). An order that
 * fails on such a stale connection could not be retried safely.
 */
private object DropStale : EventListener() {
  override fun connectionAcquired(call: Call, connection: Connection) {
    // HTTP/2 announces its end, and other requests read from the same socket.
    if (connection.protocol() == Protocol.HTTP_2) return
    val socket = connection.socket()
    try {
      // OkHttp sets the timeout anew for each request.
      socket.soTimeout = 1
      // Between two requests there is nothing to read but the end, or a 408 that comes before it.
      socket.getInputStream().read()
    } catch (_: SocketTimeoutException) {
      return
    } catch (_: IOException) {}
    socket.closeQuietly()
  }
}

/** When the answer to an order is lost, the client would send the order again by itself, and there would be two. */
private object SendOnce : Interceptor {
  override fun intercept(chain: Interceptor.Chain): Response {
    val request = chain.request()
    val body = request.body ?: return chain.proceed(request)
    val once = request.newBuilder().method(request.method, OneShot(body)).build()
    return try {
      chain.proceed(once)
    } catch (error: StreamResetException) {
      // A server ends a connection after so many requests, and refuses those behind them unread. A file cannot be read again.
      if (error.errorCode != ErrorCode.REFUSED_STREAM || body.contentType()?.subtype != "json") throw error
      chain.proceed(once)
    }
  }
}

private class OneShot(private val body: RequestBody) : RequestBody() {
  override fun contentType() = body.contentType()

  override fun contentLength() = body.contentLength()

  override fun writeTo(sink: BufferedSink) = body.writeTo(sink)

  override fun isOneShot() = true
}
